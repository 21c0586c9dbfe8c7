DROP INDEX `answers_question`;--> statement-breakpoint
CREATE INDEX `answers_question` ON `answers` (`uid`,`tclassId`,`questionId`,`isCleared`,`testType`,`questionType`,`pointId`);