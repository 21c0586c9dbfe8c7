ALTER TABLE `tests` ADD `openIds` text DEFAULT '[]' NOT NULL;--> statement-breakpoint
ALTER TABLE `tests` ADD `earlierSeconds` integer DEFAULT 0 NOT NULL;