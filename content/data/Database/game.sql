-- The database that comes with the game. A player's device gets a copy at the first start. A device
-- that has one already gets this one's tables when the version below is higher than its own, and
-- keeps the player's rows of the table "state". So: raise the version with every change here.

CREATE TABLE db_version (db_version_version INTEGER);
INSERT INTO db_version VALUES (4);

-- The player's documents. An empty one reads as the defaults of its type. The sync column: 0 the
-- server has the same, 1 to be sent, 2 being sent, 3 never sent.
CREATE TABLE state (state_id TEXT PRIMARY KEY, state_data TEXT, state_sync INTEGER DEFAULT 0);
INSERT INTO state VALUES
    ('GameRecordState', '{}', 0),
    ('data_gold', '{}', 0),
    ('DressCodesState', '{}', 0),
    ('settingsState', '{}', 0),
    ('progressState', '{}', 0),
    ('currencyState', '{}', 0),
    ('inventoryState', '{}', 0),
    ('matchState', '{}', 0),
    ('rewardState', '{}', 0),
    ('energyState', '{}', 0),
    ('socialState', '{}', 0),
    ('teamState', '{}', 0),
    ('rateUsState', '{}', 0);

-- What the sync with the server keeps in mind. Only keys that are here can be saved.
CREATE TABLE sync_info (sync_info_key TEXT PRIMARY KEY, sync_info_value TEXT);
INSERT INTO sync_info VALUES
    ('token', ''),
    ('playerId', '0'),
    ('createdDate', ''),
    ('maxProgress', '0'),
    ('configVersion', '1'),
    ('lastConfigUpdate', '2015-01-01T12:00:00Z'),
    ('lastStateUpdate', '2015-01-01T12:00:00Z'),
    ('lastSharedStateUpdate', '2015-01-01T12:00:00Z'),
    ('lastSharedUpdate', '2015-01-01T12:00:00Z');

-- Shared state: player state of which there are many of a kind.
CREATE TABLE level_state (
    level_state_id TEXT PRIMARY KEY, level_state_data TEXT, level_state_sync INTEGER DEFAULT 0);
CREATE TABLE event_state (
    event_state_id TEXT PRIMARY KEY, event_state_data TEXT, event_state_sync INTEGER DEFAULT 0);
CREATE TABLE request_state (
    request_state_id TEXT PRIMARY KEY, request_state_data TEXT,
    request_state_sync INTEGER DEFAULT 0);
CREATE TABLE relationship_state (
    relationship_state_id TEXT PRIMARY KEY, relationship_state_data TEXT,
    relationship_state_sync INTEGER DEFAULT 0);
CREATE TABLE relationship_score_state (
    relationship_score_state_id TEXT PRIMARY KEY, relationship_score_state_data TEXT,
    relationship_score_state_sync INTEGER DEFAULT 0);

-- Configuration: each row is one JSON object.
CREATE TABLE item_config (item_config_id TEXT PRIMARY KEY, item_config_data TEXT);
INSERT INTO item_config VALUES
    ('gift_box', '{"id":"gift_box","name":"Gift box","category":"boxes","itemType":2,
        "itemTypeKey":"box_small","costs":[{"type":0,"key":"soft","value":100}]}'),
    ('wedding_chest', '{"id":"wedding_chest","name":"Wedding chest","category":"boxes","index":2,"itemType":2,
        "itemTypeKey":"box_large","costs":[{"type":0,"key":"hard","value":5}]}'),
    ('rose_petals', '{"id":"rose_petals","name":"Rose petals","category":"keepsakes",
        "costs":[{"type":0,"key":"soft","value":20}]}');
CREATE TABLE item_group_config (item_group_config_id TEXT PRIMARY KEY, item_group_config_data TEXT);
CREATE TABLE category_config (category_config_id TEXT PRIMARY KEY, category_config_data TEXT);
CREATE TABLE collectible_config (
    collectible_config_id TEXT PRIMARY KEY, collectible_config_data TEXT);
CREATE TABLE text_config (text_config_id TEXT PRIMARY KEY, text_config_data TEXT);

-- Live events, one after the other. A server replaces them with its own. The assets are the banner
-- and the picture of the prize.
CREATE TABLE event_config (event_config_id TEXT PRIMARY KEY, event_config_data TEXT);
INSERT INTO event_config
SELECT column1, json_object(
    'id', column1, 'name', column2, 'description', column3, 'startTime', column4,
    'endTime', column5, 'levels', json(column6),
    'rankPrizes', json('[{"prize":{"type":1,"key":"wedding_chest","value":1},"value":1},
                         {"prize":{"type":1,"key":"gift_box","value":1},"value":10}]'),
    'progressionPrizes', json('[{"prize":{"type":0,"key":"soft","value":50},"value":100}]'),
    'assets', json_array(
        json_object('id', 'banner', 'assetType', 3, 'value', 'events/' || column1 || '.png'),
        json_object('id', 'prize', 'assetType', 3, 'value', 'events/' || column1 || '_prize.png')))
FROM (VALUES
    ('winter_wedding', 'Winter wedding', 'Who bakes the finest cake in the snow?',
     '2026-12-21T00:00:00Z', '2027-03-20T00:00:00Z', '["CakeDesign"]'),
    ('spring_wedding', 'Spring wedding', 'Who ties the loveliest bouquet?',
     '2027-03-20T00:00:00Z', '2027-06-21T00:00:00Z', '["GownDesign", "HairSalon"]'),
    ('summer_wedding', 'Summer wedding', 'Who dresses the happiest couple?',
     '2027-06-21T00:00:00Z', '2027-09-23T00:00:00Z', '["Dress_Bride", "Dress_Bridegroom"]'),
    ('autumn_wedding', 'Autumn wedding', 'Who takes the best picture for the cover?',
     '2027-09-23T00:00:00Z', '2027-12-21T00:00:00Z', '["CoverShoot"]')
);

-- What players are given again and again. The type says which item comes next: 0 a calendar that
-- skips the days which were missed, 1 a streak of days, 2 a cycle, 3 one drawn by weight, 4 one out
-- of a box. The delays are waits before a claim, in hours (unit 0), days (1) or minutes (2); none (3).
CREATE TABLE reward_config (reward_config_id TEXT PRIMARY KEY, reward_config_data TEXT);
INSERT INTO reward_config
SELECT column1, json_object(
    'id', column1, 'rewardType', column2, 'delayType', column3, 'delays', json(column4),
    'rvFactor', column5, 'socialFactor', column6, 'doubleFactor', json(column7),
    'restrictions', json(column8))
FROM (VALUES
    ('gifts',         2, 0, '[1,2,4]', 2, 1.5, 'true',  '[]'),
    ('countdown',     0, 1, '[1]',     1, 1,   'false', '[]'),
    ('daily',         1, 1, '[1]',     2, 1,   'false', '[]'),
    ('throw_bouquet', 3, 2, '[30]',    2, 1.5, 'false', '[]'),
    ('box_small',     4, 3, '[]',      1, 1,   'false', '[]'),
    ('box_large',     4, 3, '[]',      1, 1,   'false', '[{"type":2,"key":"maxLevel","value":3}]')
);

-- What they give, with the factors that may raise it: after a video, and while friends play too.
CREATE TABLE reward_item_config (
    reward_item_config_id TEXT PRIMARY KEY, reward_item_config_data TEXT);
INSERT INTO reward_item_config
SELECT column1 || '_' || column2, json_object(
    'id', column1 || '_' || column2, 'rewardConfigId', column1, 'index', column2,
    'weight', column3, 'rangeMultiplayer', column4, 'allowRVFactor', json(column5),
    'allowSocialFactor', json(column6), 'rewards', json(column7))
FROM (VALUES
    ('gifts', 0, 1, 1, 'true',  'true',  '[{"type":0,"key":"soft","value":10}]'),
    ('gifts', 1, 1, 1, 'true',  'false', '[{"type":0,"key":"energy","value":1}]'),
    ('gifts', 2, 1, 1, 'false', 'false', '[{"type":1,"key":"gift_box","value":1}]'),
    ('countdown', 0, 1, 1, 'false', 'false', '[{"type":0,"key":"soft","value":10}]'),
    ('countdown', 1, 1, 1, 'false', 'false', '[{"type":0,"key":"soft","value":20}]'),
    ('countdown', 2, 1, 1, 'false', 'false', '[{"type":1,"key":"rose_petals","value":1}]'),
    ('countdown', 3, 1, 1, 'false', 'false', '[{"type":0,"key":"soft","value":40}]'),
    ('countdown', 4, 1, 1, 'false', 'false', '[{"type":0,"key":"hard","value":1}]'),
    ('countdown', 5, 1, 1, 'false', 'false', '[{"type":1,"key":"gift_box","value":1}]'),
    ('countdown', 6, 1, 1, 'false', 'false', '[{"type":1,"key":"wedding_chest","value":1}]'),
    ('daily', 0, 1, 1, 'true', 'false', '[{"type":0,"key":"soft","value":5}]'),
    ('daily', 1, 1, 1, 'true', 'false', '[{"type":0,"key":"soft","value":10}]'),
    ('daily', 2, 1, 1, 'true', 'false', '[{"type":0,"key":"soft","value":20}]'),
    ('throw_bouquet', 0, 6, 1, 'true',  'true',  '[{"type":0,"key":"soft","value":5}]'),
    ('throw_bouquet', 1, 3, 2, 'true',  'true',  '[{"type":0,"key":"soft","value":20}]'),
    ('throw_bouquet', 2, 1, 1, 'false', 'false', '[{"type":0,"key":"hard","value":1}]'),
    ('box_small', 0, 3, 1, 'false', 'false', '[{"type":0,"key":"soft","value":60}]'),
    ('box_small', 1, 1, 1, 'false', 'false', '[{"type":0,"key":"soft","value":60},{"type":1,"key":"rose_petals","value":2}]'),
    ('box_large', 0, 2, 3, 'false', 'false', '[{"type":0,"key":"soft","value":200}]'),
    ('box_large', 1, 1, 1, 'false', 'false', '[{"type":0,"key":"hard","value":10}]')
);
CREATE TABLE achievement_config (
    achievement_config_id TEXT PRIMARY KEY, achievement_config_data TEXT);
CREATE TABLE leaderboard_config (
    leaderboard_config_id TEXT PRIMARY KEY, leaderboard_config_data TEXT);

-- The rank of a player is the last one whose experience is reached.
CREATE TABLE rank_config (rank_config_id TEXT PRIMARY KEY, rank_config_data TEXT);
INSERT INTO rank_config VALUES
    ('guest', '{"id":"guest","index":1,"name":"Guest","xp":0}'),
    ('flower_girl', '{"id":"flower_girl","index":2,"name":"Flower girl","xp":100}'),
    ('bridesmaid', '{"id":"bridesmaid","index":3,"name":"Bridesmaid","xp":300}'),
    ('wedding_planner', '{"id":"wedding_planner","index":4,"name":"Wedding planner","xp":1000}');

-- Which class serves an interface at run time. An interface that isn't named here is served by its
-- null class. All are one instance for the whole game: an interface that only one context knows, or
-- that everybody has for himself, fails silently.
CREATE TABLE vesk_config (vesk_config_id TEXT PRIMARY KEY, vesk_config_data TEXT);
INSERT INTO vesk_config
SELECT 'Bindings', json_object('id', 'Bindings', 'bindings', json_group_array(json_object(
    'Bind', column1, 'To', column2, 'Options', json('["ToSingleton","CrossContext"]'))))
FROM (VALUES
    ('IAppInfo', 'AppInfoService'),
    ('IBannerAds', 'DravoBannerAdsProvider'),
    ('ICrashTools', 'DravoCrashTools'),
    ('IDravoCoreInitializer', 'DravoCoreInitializer'),
    ('IDravoCoreServices', 'DravoCoreServices'),
    ('ILocationManager', 'DravoLocationManagerProvider'),
    ('IRewardedAds', 'DravoRewardedAdsProvider'),
    ('ISocialService', 'SocialService')
);

-- Tunables by name; the type is "string", "int", "float" or "bool".
CREATE TABLE general_parameter_config (
    general_parameter_config_id TEXT PRIMARY KEY, general_parameter_config_data TEXT);
INSERT INTO general_parameter_config
SELECT column1, json_object('id', column1, 'type', column2, 'value', column3,
                            'description', column4)
FROM (VALUES
    ('ShowSessionStartOnFirstSession', 'bool', 'false', 'Whether the first launch shows it too, before anybody was asked for an age'),
    ('ParentPagesHost', 'string', 'https://parents.sugarpaste.example', 'Where the pages for parents are'),
    ('CrossPromotionHost', 'string', '', 'Where the list of the maker''s other games is; empty: nobody is asked'),
    ('SessionStartTimeOut', 'float', '10', 'Seconds that its content may take to load'),
    ('NetworkCheckUrl', 'string', '', 'Address that tells whether there is internet; empty: the built-in one'),
    ('ShareSubject', 'string', 'Our wedding day', 'Subject of a shared picture'),
    ('ShareBodyText', 'string', 'Look at the wedding that I have planned!', 'Text of a shared picture'),
    ('ShareHeadLine', 'string', 'Show your wedding', 'Title of the choice where to share'),
    ('GooglePlayAppStoreUrl', 'string', '', 'Store page that a shared picture names'),
    ('iOSAppStoreUrl', 'string', '', 'Store page that a shared picture names'),
    ('RelationsScoreRequestInterval', 'float', '1', 'Hours between two looks at the scores of friends'),
    ('RequestExpirationTime', 'int', '72', 'Hours that a request to a friend is open'),
    ('InviteTitle', 'string', 'Invite friends', 'Title of an invitation'),
    ('InviteMessage', 'string', 'Invite friends to play together!', 'Text of an invitation'),
    ('SendGiftTitle', 'string', 'Send gift', 'Title of a gift'),
    ('SendGiftMessage', 'string', 'Send gift to friends!', 'Text of a gift'),
    ('AskForHelpTitle', 'string', 'Ask friends', 'Title of a request for help'),
    ('AskForHelpMessage', 'string', 'Ask your friends for lives!', 'Text of a request for help'),
    ('TeamsResetTime', 'string', '00:00:00', 'Time of day at which team scores start over'),
    ('EnergySystemMaxCharge', 'int', '5', 'The most energy that a player can have'),
    ('EnergySystemRechargeTime', 'string', '300', 'Seconds until one energy comes back')
);
