CREATE TABLE `deletedQuestions` (
	`id` integer PRIMARY KEY NOT NULL,
	`userId` integer NOT NULL,
	`changeTime` integer NOT NULL,
	FOREIGN KEY (`userId`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
