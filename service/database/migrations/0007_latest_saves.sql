PRAGMA foreign_keys=OFF;--> statement-breakpoint
CREATE TABLE `__new_lastSaves` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`saveKey` integer NOT NULL,
	`result` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
INSERT INTO `__new_lastSaves`("uid", "saveKey", "result") SELECT "uid", "saveKey", "result" FROM `lastSaves`;--> statement-breakpoint
DROP TABLE `lastSaves`;--> statement-breakpoint
ALTER TABLE `__new_lastSaves` RENAME TO `lastSaves`;--> statement-breakpoint
PRAGMA foreign_keys=ON;--> statement-breakpoint
CREATE INDEX `lastSaves_uid` ON `lastSaves` (`uid`,`saveKey`);--> statement-breakpoint
ALTER TABLE `ownedFiles` ADD `size` integer DEFAULT 0 NOT NULL;