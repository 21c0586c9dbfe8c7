ALTER TABLE `invitees` ADD `giftTime` integer;--> statement-breakpoint
UPDATE `invitees` SET `giftTime` = `addTime`;--> statement-breakpoint
CREATE INDEX `invitees_code` ON `invitees` (`invCode`,`giftTime`);