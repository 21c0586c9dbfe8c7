CREATE TABLE `samplesPutIn` (
	`name` text PRIMARY KEY NOT NULL
);
--> statement-breakpoint
CREATE TABLE `captchas` (
	`token` text PRIMARY KEY NOT NULL,
	`text` text NOT NULL,
	`until` integer NOT NULL
);
--> statement-breakpoint
CREATE INDEX `captchas_until` ON `captchas` (`until`);--> statement-breakpoint
CREATE TABLE `failedLogins` (
	`by` text NOT NULL,
	`name` text NOT NULL,
	`count` integer NOT NULL,
	`until` integer NOT NULL,
	PRIMARY KEY(`by`, `name`)
);
--> statement-breakpoint
CREATE INDEX `failedLogins_until` ON `failedLogins` (`until`);--> statement-breakpoint
CREATE TABLE `logins` (
	`fingerprint` text PRIMARY KEY NOT NULL,
	`uid` integer NOT NULL,
	`until` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `logins_uid` ON `logins` (`uid`);--> statement-breakpoint
CREATE TABLE `ownedFiles` (
	`name` text PRIMARY KEY NOT NULL,
	`uid` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `ownedFiles_uid` ON `ownedFiles` (`uid`);--> statement-breakpoint
CREATE TABLE `people` (
	`uid` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`userName` text NOT NULL,
	`password` text,
	`weChatId` text,
	`carrierId` text,
	`phone` text,
	`headImg` text,
	`oldUserId` integer,
	`bonus` integer DEFAULT 0 NOT NULL,
	`isStudent` integer DEFAULT false NOT NULL,
	`isLocked` integer DEFAULT false NOT NULL,
	`isFrozen` integer DEFAULT false NOT NULL,
	`addTime` integer NOT NULL
);
--> statement-breakpoint
CREATE UNIQUE INDEX `people_userName_unique` ON `people` (`userName`);--> statement-breakpoint
CREATE UNIQUE INDEX `people_weChatId_unique` ON `people` (`weChatId`);--> statement-breakpoint
CREATE UNIQUE INDEX `people_carrierId_unique` ON `people` (`carrierId`);--> statement-breakpoint
CREATE UNIQUE INDEX `people_phone_unique` ON `people` (`phone`);--> statement-breakpoint
CREATE TABLE `postalAddresses` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`receiver` text NOT NULL,
	`phone` text NOT NULL,
	`addr` text NOT NULL,
	`provinceId` integer NOT NULL,
	`cityId` integer,
	`countyId` integer,
	`chosenTime` integer DEFAULT 0 NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `postalAddresses_uid` ON `postalAddresses` (`uid`);--> statement-breakpoint
CREATE TABLE `retrievals` (
	`fingerprint` text PRIMARY KEY NOT NULL,
	`uid` integer NOT NULL,
	`until` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `retrievals_uid` ON `retrievals` (`uid`);--> statement-breakpoint
CREATE TABLE `smsCodes` (
	`phone` text NOT NULL,
	`purpose` text NOT NULL,
	`code` text NOT NULL,
	`until` integer NOT NULL,
	`tries` integer NOT NULL,
	`sent` integer NOT NULL,
	PRIMARY KEY(`phone`, `purpose`)
);
--> statement-breakpoint
CREATE TABLE `aiReplies` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`title` text NOT NULL,
	`answer` text NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `aiReplies_uid` ON `aiReplies` (`uid`);--> statement-breakpoint
CREATE TABLE `letters` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer,
	`kind` text NOT NULL,
	`content` text NOT NULL,
	`about` text,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `letters_uid` ON `letters` (`uid`);--> statement-breakpoint
CREATE TABLE `updates` (
	`kind` text PRIMARY KEY NOT NULL,
	`version` text NOT NULL,
	`isForced` integer DEFAULT false NOT NULL,
	`notes` text
);
--> statement-breakpoint
CREATE TABLE `visits` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer,
	`record` text NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `visits_uid` ON `visits` (`uid`);--> statement-breakpoint
CREATE TABLE `examSearches` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`keyword` text NOT NULL,
	`classId` integer NOT NULL,
	`addTime` integer NOT NULL
);
--> statement-breakpoint
CREATE TABLE `followedExams` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`examId` integer NOT NULL,
	`isTop` integer DEFAULT false NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `followedExams_uid` ON `followedExams` (`uid`,`examId`);--> statement-breakpoint
CREATE TABLE `courseNotes` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`courseId` integer NOT NULL,
	`lessonId` integer NOT NULL,
	`tclassId` integer NOT NULL,
	`content` text NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `courseNotes_uid` ON `courseNotes` (`uid`,`lessonId`);--> statement-breakpoint
CREATE TABLE `favouriteCourses` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`courseId` integer NOT NULL,
	`tclassId` integer NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `favouriteCourses_course` ON `favouriteCourses` (`uid`,`courseId`);--> statement-breakpoint
CREATE TABLE `serviceContacts` (
	`uid` integer PRIMARY KEY NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE TABLE `studiedLessons` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`courseId` integer NOT NULL,
	`lessonId` integer NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `studiedLessons_lesson` ON `studiedLessons` (`uid`,`courseId`,`lessonId`);--> statement-breakpoint
CREATE TABLE `bookmarks` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`materialId` integer NOT NULL,
	`chapterId` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `bookmarks_chapter` ON `bookmarks` (`uid`,`materialId`,`chapterId`);--> statement-breakpoint
CREATE TABLE `guideVotes` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`guideId` integer NOT NULL,
	`vote` text NOT NULL,
	`feedback` text,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `guideVotes_guide` ON `guideVotes` (`uid`,`guideId`);--> statement-breakpoint
CREATE TABLE `materialCounts` (
	`materialId` integer PRIMARY KEY NOT NULL,
	`views` integer DEFAULT 0 NOT NULL,
	`shares` integer DEFAULT 0 NOT NULL,
	`downloads` integer DEFAULT 0 NOT NULL
);
--> statement-breakpoint
CREATE TABLE `readings` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`materialId` integer NOT NULL,
	`isStudied` integer DEFAULT false NOT NULL,
	`lastChapter` integer,
	`fileKey` text NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `readings_material` ON `readings` (`uid`,`materialId`);--> statement-breakpoint
CREATE INDEX `readings_key` ON `readings` (`fileKey`);--> statement-breakpoint
CREATE TABLE `corrections` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`questionId` integer NOT NULL,
	`content` text NOT NULL,
	`pictures` text,
	`status` text DEFAULT 'WAITING' NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `corrections_uid` ON `corrections` (`uid`);--> statement-breakpoint
CREATE INDEX `corrections_due` ON `corrections` (`status`,`addTime`);--> statement-breakpoint
CREATE TABLE `jointAccounts` (
	`orderId` text PRIMARY KEY NOT NULL,
	`uid` integer NOT NULL,
	`account` text NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `jointAccounts_uid` ON `jointAccounts` (`uid`);--> statement-breakpoint
CREATE TABLE `messages` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`msgGroup` text NOT NULL,
	`content` text NOT NULL,
	`clickUri` text,
	`isRead` integer DEFAULT false NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `messages_uid` ON `messages` (`uid`,`msgGroup`);--> statement-breakpoint
CREATE TABLE `parcels` (
	`orderId` text PRIMARY KEY NOT NULL,
	`uid` integer NOT NULL,
	`trace` text NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `parcels_uid` ON `parcels` (`uid`);--> statement-breakpoint
CREATE TABLE `redeemCodes` (
	`code` text PRIMARY KEY NOT NULL,
	`item` text,
	`bankDays` integer,
	`until` integer NOT NULL,
	`redeemTime` integer
);
--> statement-breakpoint
CREATE TABLE `switches` (
	`uid` integer PRIMARY KEY NOT NULL,
	`wantsPush` integer DEFAULT true NOT NULL,
	`wantsOffers` integer DEFAULT false NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE TABLE `bankUploads` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`bankId` integer,
	`uploadType` text NOT NULL,
	`fileName` text NOT NULL,
	`status` text NOT NULL,
	`added` integer DEFAULT 0 NOT NULL,
	`rejectReason` text,
	`questions` text,
	`dueTime` integer,
	`addTime` integer NOT NULL,
	`finishTime` integer,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade,
	FOREIGN KEY (`bankId`) REFERENCES `ownBanks`(`id`) ON UPDATE no action ON DELETE set null
);
--> statement-breakpoint
CREATE INDEX `bankUploads_uid` ON `bankUploads` (`uid`,`uploadType`);--> statement-breakpoint
CREATE INDEX `bankUploads_bank` ON `bankUploads` (`bankId`);--> statement-breakpoint
CREATE TABLE `ownBanks` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`name` text NOT NULL,
	`introduction` text DEFAULT '' NOT NULL,
	`isTop` integer DEFAULT false NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `ownBanks_uid` ON `ownBanks` (`uid`);--> statement-breakpoint
CREATE TABLE `ownQuestions` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`userId` integer NOT NULL,
	`userUploadId` integer NOT NULL,
	`title` text NOT NULL,
	`content` text NOT NULL,
	`questionType` integer NOT NULL,
	`status` text NOT NULL,
	`isAnswer` integer NOT NULL,
	`answerContent` text NOT NULL,
	`answerAnalysis` text NOT NULL,
	`gxQuestionId` integer NOT NULL,
	`gxSort` integer NOT NULL,
	`gxContent` text NOT NULL,
	`changeTime` integer NOT NULL,
	FOREIGN KEY (`userId`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade,
	FOREIGN KEY (`userUploadId`) REFERENCES `ownBanks`(`id`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `ownQuestions_user` ON `ownQuestions` (`userId`);--> statement-breakpoint
CREATE INDEX `ownQuestions_bank` ON `ownQuestions` (`userUploadId`);--> statement-breakpoint
CREATE TABLE `answers` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`tclassId` integer NOT NULL,
	`questionId` integer NOT NULL,
	`questionType` integer NOT NULL,
	`pointId` integer NOT NULL,
	`testType` integer NOT NULL,
	`testId` integer,
	`answer` text NOT NULL,
	`isRight` integer,
	`score` real NOT NULL,
	`isCleared` integer DEFAULT false NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade,
	FOREIGN KEY (`testId`) REFERENCES `tests`(`id`) ON UPDATE no action ON DELETE set null
);
--> statement-breakpoint
CREATE INDEX `answers_question` ON `answers` (`uid`,`tclassId`,`questionId`);--> statement-breakpoint
CREATE INDEX `answers_time` ON `answers` (`uid`,`tclassId`,`addTime`);--> statement-breakpoint
CREATE UNIQUE INDEX `answers_test` ON `answers` (`testId`,`questionId`);--> statement-breakpoint
CREATE TABLE `collections` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`type` integer NOT NULL,
	`dataId` integer NOT NULL,
	`isOwn` integer DEFAULT false NOT NULL,
	`tclassId` integer NOT NULL,
	`title` text NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `collections_item` ON `collections` (`uid`,`type`,`isOwn`,`dataId`);--> statement-breakpoint
CREATE TABLE `helpMembers` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`helpId` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade,
	FOREIGN KEY (`helpId`) REFERENCES `helps`(`id`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `helpMembers_uid` ON `helpMembers` (`uid`);--> statement-breakpoint
CREATE INDEX `helpMembers_help` ON `helpMembers` (`helpId`);--> statement-breakpoint
CREATE TABLE `helps` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`helpType` text NOT NULL,
	`activityId` integer NOT NULL,
	`addTime` integer NOT NULL,
	`endTime` integer,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `helps_uid` ON `helps` (`uid`,`activityId`);--> statement-breakpoint
CREATE INDEX `helps_activity` ON `helps` (`helpType`,`activityId`);--> statement-breakpoint
CREATE TABLE `notes` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`type` text NOT NULL,
	`dataId` integer NOT NULL,
	`srcDataId` integer,
	`treeTitle` text,
	`tclassId` integer NOT NULL,
	`content` text NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `notes_item` ON `notes` (`uid`,`type`,`dataId`);--> statement-breakpoint
CREATE TABLE `papers` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`tclassId` integer NOT NULL,
	`isOwn` integer DEFAULT false NOT NULL,
	`name` text NOT NULL,
	`testType` integer NOT NULL,
	`questionType` integer,
	`loreId` integer,
	`questionIds` text NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `papers_uid` ON `papers` (`uid`);--> statement-breakpoint
CREATE TABLE `tests` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`source` integer NOT NULL,
	`paperId` integer NOT NULL,
	`tclassId` integer NOT NULL,
	`isOwn` integer DEFAULT false NOT NULL,
	`name` text NOT NULL,
	`testType` integer NOT NULL,
	`questionType` integer,
	`loreId` integer,
	`mode` text NOT NULL,
	`provinceCode` text NOT NULL,
	`sections` text NOT NULL,
	`minutes` integer,
	`draft` text NOT NULL,
	`markedIds` text NOT NULL,
	`seconds` integer DEFAULT 0 NOT NULL,
	`startTime` integer NOT NULL,
	`saveTime` integer,
	`endTime` integer,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `tests_subject` ON `tests` (`uid`,`tclassId`,`saveTime`);--> statement-breakpoint
CREATE INDEX `tests_paper` ON `tests` (`uid`,`paperId`);--> statement-breakpoint
CREATE INDEX `tests_sitters` ON `tests` (`paperId`,`uid`);--> statement-breakpoint
CREATE TABLE `wrongQuestions` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`tclassId` integer NOT NULL,
	`questionId` integer NOT NULL,
	`pointId` integer NOT NULL,
	`answer` text NOT NULL,
	`rightCount` integer NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `wrongQuestions_question` ON `wrongQuestions` (`uid`,`tclassId`,`questionId`);--> statement-breakpoint
CREATE TABLE `wrongRules` (
	`uid` integer PRIMARY KEY NOT NULL,
	`rule` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE TABLE `examPlans` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`subjectId` integer NOT NULL,
	`examDate` text NOT NULL,
	`qcount` integer NOT NULL,
	`qrate` integer NOT NULL,
	`studyTime` text DEFAULT '20:00' NOT NULL,
	`isReminded` integer DEFAULT false NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `examPlans_uid` ON `examPlans` (`uid`,`subjectId`);--> statement-breakpoint
CREATE TABLE `places` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`tclassId` integer NOT NULL,
	`testType` integer NOT NULL,
	`topic` integer NOT NULL,
	`questionId` integer NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `places_practice` ON `places` (`uid`,`tclassId`,`testType`,`topic`);--> statement-breakpoint
CREATE TABLE `campaigns` (
	`name` text PRIMARY KEY NOT NULL,
	`until` integer NOT NULL
);
--> statement-breakpoint
CREATE TABLE `invitations` (
	`invCode` text PRIMARY KEY NOT NULL,
	`uid` integer NOT NULL,
	`tclassId` integer NOT NULL,
	`teamName` text,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `invitations_uid` ON `invitations` (`uid`,`tclassId`);--> statement-breakpoint
CREATE TABLE `invitees` (
	`uid` integer PRIMARY KEY NOT NULL,
	`invCode` text NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE TABLE `pushedCoupons` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`examId` integer NOT NULL,
	`infoType` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `pushedCoupons_uid` ON `pushedCoupons` (`uid`,`examId`);--> statement-breakpoint
CREATE TABLE `rebates` (
	`orderId` text PRIMARY KEY NOT NULL,
	`uid` integer NOT NULL,
	`amount` integer NOT NULL,
	`remark` text NOT NULL,
	`isRefunded` integer DEFAULT false NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `rebates_uid` ON `rebates` (`uid`,`addTime`);--> statement-breakpoint
CREATE TABLE `referrals` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`referrerUid` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade,
	FOREIGN KEY (`referrerUid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `referrals_uid_unique` ON `referrals` (`uid`);--> statement-breakpoint
CREATE INDEX `referrals_referrer` ON `referrals` (`referrerUid`);--> statement-breakpoint
CREATE TABLE `referrers` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `referrers_uid_unique` ON `referrers` (`uid`);--> statement-breakpoint
CREATE TABLE `studentApplications` (
	`uid` integer PRIMARY KEY NOT NULL,
	`linkAddress` text NOT NULL,
	`reportCode` text,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `studentApplications_code` ON `studentApplications` (`reportCode`);--> statement-breakpoint
CREATE TABLE `theses` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`orderId` text NOT NULL,
	`versionId` integer NOT NULL,
	`title` text NOT NULL,
	`author` text NOT NULL,
	`reportKey` text NOT NULL,
	`noticePhone` text DEFAULT '' NOT NULL,
	`downloads` integer DEFAULT 0 NOT NULL,
	`similarity` real NOT NULL,
	`passages` text NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade,
	FOREIGN KEY (`orderId`) REFERENCES `orders`(`orderId`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `theses_orderId_unique` ON `theses` (`orderId`);--> statement-breakpoint
CREATE UNIQUE INDEX `theses_reportKey_unique` ON `theses` (`reportKey`);--> statement-breakpoint
CREATE INDEX `theses_uid` ON `theses` (`uid`);--> statement-breakpoint
CREATE INDEX `theses_notice` ON `theses` (`noticePhone`);--> statement-breakpoint
CREATE TABLE `withdrawals` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`amount` integer NOT NULL,
	`bank` text NOT NULL,
	`isRefused` integer DEFAULT false NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `withdrawals_uid` ON `withdrawals` (`uid`);--> statement-breakpoint
CREATE TABLE `claimedCoupons` (
	`uid` integer NOT NULL,
	`couponId` integer NOT NULL,
	`spentBefore` integer DEFAULT 0 NOT NULL,
	`addTime` integer NOT NULL,
	PRIMARY KEY(`uid`, `couponId`),
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE TABLE `coinOrders` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`orderNo` text NOT NULL,
	`uid` integer NOT NULL,
	`amount` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `coinOrders_orderNo_unique` ON `coinOrders` (`orderNo`);--> statement-breakpoint
CREATE INDEX `coinOrders_uid` ON `coinOrders` (`uid`);--> statement-breakpoint
CREATE TABLE `combinations` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`goods` text NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `combinations_uid` ON `combinations` (`uid`);--> statement-breakpoint
CREATE TABLE `groupOrders` (
	`orderId` text PRIMARY KEY NOT NULL,
	`uid` integer NOT NULL,
	`headOrderId` text NOT NULL,
	`wantsNews` integer DEFAULT false NOT NULL,
	FOREIGN KEY (`orderId`) REFERENCES `orders`(`orderId`) ON UPDATE no action ON DELETE cascade,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `groupOrders_uid` ON `groupOrders` (`uid`);--> statement-breakpoint
CREATE INDEX `groupOrders_head` ON `groupOrders` (`headOrderId`);--> statement-breakpoint
CREATE TABLE `groups` (
	`headOrderId` text PRIMARY KEY NOT NULL,
	`groupCount` integer NOT NULL,
	`status` text NOT NULL,
	`addTime` integer NOT NULL,
	`until` integer NOT NULL,
	`endTime` integer
);
--> statement-breakpoint
CREATE INDEX `groups_due` ON `groups` (`status`,`until`);--> statement-breakpoint
CREATE TABLE `orders` (
	`orderId` text PRIMARY KEY NOT NULL,
	`uid` integer NOT NULL,
	`lines` text NOT NULL,
	`amount` integer NOT NULL,
	`couponId` integer,
	`orderKey` integer,
	`channel` text NOT NULL,
	`address` text,
	`redirectUrl` text,
	`status` text NOT NULL,
	`addTime` integer NOT NULL,
	`payTime` integer,
	`transId` text,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `orders_uid` ON `orders` (`uid`,`status`);--> statement-breakpoint
CREATE TABLE `recharges` (
	`orderId` text PRIMARY KEY NOT NULL,
	`uid` integer NOT NULL,
	`amount` integer NOT NULL,
	`transactionId` text,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `recharges_transactionId_unique` ON `recharges` (`transactionId`);--> statement-breakpoint
CREATE INDEX `recharges_uid` ON `recharges` (`uid`);--> statement-breakpoint
CREATE TABLE `rights` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`kind` text NOT NULL,
	`productId` integer NOT NULL,
	`name` text NOT NULL,
	`orderId` text,
	`addTime` integer NOT NULL,
	`until` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `rights_uid` ON `rights` (`uid`,`kind`,`productId`);--> statement-breakpoint
CREATE TABLE `searchCounts` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`count` integer NOT NULL,
	`unspent` integer DEFAULT 0 NOT NULL,
	`until` integer,
	`origin` text,
	`cardId` integer,
	`remark` text NOT NULL,
	`questionId` integer,
	`aiQuestionId` integer,
	`questionTitle` text,
	`searchKeywords` text,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `searchCounts_uid` ON `searchCounts` (`uid`);--> statement-breakpoint
CREATE INDEX `searchCounts_until` ON `searchCounts` (`uid`,`until`);--> statement-breakpoint
CREATE INDEX `searchCounts_question` ON `searchCounts` (`uid`,`questionId`);--> statement-breakpoint
CREATE TABLE `favourites` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`questionId` integer NOT NULL,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE UNIQUE INDEX `favourites_question` ON `favourites` (`uid`,`questionId`);--> statement-breakpoint
CREATE TABLE `searches` (
	`id` integer PRIMARY KEY AUTOINCREMENT NOT NULL,
	`uid` integer NOT NULL,
	`texts` text NOT NULL,
	`questionId` integer,
	`addTime` integer NOT NULL,
	FOREIGN KEY (`uid`) REFERENCES `people`(`uid`) ON UPDATE no action ON DELETE cascade
);
--> statement-breakpoint
CREATE INDEX `searches_uid` ON `searches` (`uid`);