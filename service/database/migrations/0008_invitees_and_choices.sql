ALTER TABLE `tests` DROP COLUMN `openIds`;--> statement-breakpoint
DELETE FROM `invitees` WHERE `giftTime` IS NULL;--> statement-breakpoint
ALTER TABLE `invitees` DROP COLUMN `giftTime`;