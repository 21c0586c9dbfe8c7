CREATE TABLE `inviterGifts` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `inviterGifts_uid` ON `inviterGifts` (`uid`,`addTime`);--> statement-breakpoint
DROP INDEX `invitees_code`;--> statement-breakpoint
INSERT INTO `inviterGifts` (`uid`, `addTime`)
SELECT `invitations`.`uid`, `invitees`.`giftTime` FROM `invitees` JOIN `invitations` USING (`invCode`) WHERE `invitees`.`giftTime` IS NOT NULL;