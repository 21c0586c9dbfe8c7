CREATE TABLE `lastSaves` (
	`uid` integer PRIMARY KEY NOT NULL,
	`saveKey` integer NOT NULL,
	`result` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
ALTER TABLE `orders` ADD `orderExt` text;