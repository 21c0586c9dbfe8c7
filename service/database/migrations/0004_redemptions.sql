CREATE TABLE `redemptions` (
	`code` text PRIMARY KEY NOT NULL,
	`uid` integer NOT NULL,
	`item` text NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `redemptions_uid` ON `redemptions` (`uid`);