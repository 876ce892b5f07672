#!/usr/bin/env python3
"""Loads every balance table as the game does and tests what the game relies on.

Prints one line for each fault (file, row, rule) and ends with 1 when there is
any. simulate.py reads the tables through the same functions.
"""
import json
import re
import sys
from pathlib import Path

DATA = Path(__file__).resolve().parents[2] / "content"
TABLES = DATA / "BalanceTables"

# ------------------------------------------------------------------ the kinds

RESOURCES = [f"{kind}_{number:02}" for kind, count in
             (("Equip", 1), ("Expand", 4), ("Storage", 4), ("Sport", 12), ("Fruit", 6), ("Juice", 8))
             for number in range(1, count + 1)]
CURRENCY = ("Coins", "RavUrora", "Platinum", "SkipIts")
STAT = ("Cardio", "Torso", "Arms", "Legs")
ITEM = ("Training", "Decor", "ActiveDecor", "Chair", "Door", "AdvertisingTV", "Sport")
ROOM = ("Club", "SportClub", "JuiceBar", "JuiceCafe", "City")
GENDER = ("Male", "Female")
RACE = ("White", "Black")
VIEW = ("Gym", "Premium", "Street", "SportClub", "Trainer", "TrainerClient")
PART = ("Head", "Torso", "Legs")
GRADE = tuple(f"Sportsman_{number}" for number in range(13))
COST = ("None", "CoinsOnly", "BucksOnly", "ResourcesOnly", "ResourcesAndCoins")
QUEST = ("Stats", "Exercise", "ExerciseTier", "ExerciseTotal", "Equipment", "VisitorQuest", "BackPack",
         "ClaimDailyReward", "VideoAd", "BuyEquip")
TAB = ("RavUrora", "Coins", "SkipIts", "Other")
EXTRA = ("RavUrora", "Coins", "SkipIts", "Platinum", "Wrench", "Brick", "Cement", "Ruler", "Drill", "Saw",
         "ProductionHelmet", "Ink", "Hammer", "Apple", "Banana", "Orange", "Coconut", "Grapefruit", "Pineapple",
         "AppleJuice", "BananaJuice", "OrangeJuice", "SkinnyBlast", "BeautyBlast", "SleepySeeds",
         "FoundationOfYouth", "HormoneHelper", "BottleOfWater", "CyclingHelmet", "ProtectiveJacket", "BoxingGloves",
         "Kimono", "FightingHelmet", "PingPongRocket", "TennisRocket", "Pelota", "GymnasticsBall", "Hulahoop",
         "JugglingClub")
OFFER = ("Generic", "Promo", "Season", "PlacementPromo", "Remote", "CrossPromo", "OfferWall", "GrowthFund",
         "PiggyBank", "None")

# ------------------------------------------------------------- what a key holds
# A column or member has a type name, a tuple of enumeration members, or, in a
# document, [type] for a list, ("map", key, value) or a dict for a record, in
# which a trailing "?" marks a member that may be missing.

CSV = {
    "_actions": {
        "id": "int", "locNameId": "text", "icon_id": "int", "tier": "int", "character anim": "int",
        "equipment anim": "int", "workstation lvl": "int", "duration": "time", "energy cost": "int",
        "profit coins": "int", "profit exp": "int", "FitPoints": "int", "Torso exp": "int", "Cardio exp": "int",
        "Arms exp": "int", "Legs exp": "int",
        "Interrupt option": ("uninterruptable", "for_free", "for_bucks", "for_bucks_no_free")},
    "LevelRequirementForExercise": {"id": "int", "locNameId": "text", "level_required": "int", "tier": "int",
                                    "icon_id": "int"},
    "Equipment": {
        "id": "int", "ItemType": ITEM, "level requirement": "int", "trainer level requirement": "int",
        "assemble time 1": "time", "assemble time 2": "time", "assemble time 3": "time", "assemble time 4": "time",
        "gymSize for second": "int", "gymSize for third": "int", "gymSize for fourth": "int",
        "ex1": "int", "ex2": "int", "ex3": "int", "locNameId": "text", "resourceId": "int", "sellPrice": "int",
        "style": "int", "maxInStock": "int"},
    "equipmentUpgrades": {"Estate Type Id": "int", "Upgrade Level": "int", "Unlock Level": "int",
                          "Coins Cost": "int", "Platinum Cost": "int"},
    "expand": {"Expand Level": "int", "Room Name": ROOM, "Cost": "int", "Resource1": "int", "Resource2": "int",
               "Resource3": "int", "Resource4": "int", "Add Style": "int", "Duration": "time", "Unlock Level": "int"},
    "style": {"style level": "int", "StyleNeeded": "int"},
    "Capacity": {"style level": "int", "Capacity": "int"},
    "playerLevels": {"exp": "int", "reward": "int", "dailyquest_coins": "int", "dailyquest_exp": "int", "lvl": "int",
                     "resource_1": "text", "resource_2": "text"},
    "trainerLevels": {"exp": "int", "clients": "int", "coinsBonus": "int"},
    "TrainersUnlocks": {"level": "int", "count": "int", "hirePrice": "int", "price_type": ("Coins", "Bucks")},
    "TrainerNames": {"id": "int", "Name": "text"},
    "FirstName": {"id": "int", "Name": "text", "Male": "bool", "Female": "bool"},
    "LastName": {"id": "int", "Name": "text", "Male": "bool", "Female": "bool"},
    "personsPhrases": {"phrase_text": "text", "locId": "text"},
    "costumes": {"Any View Type": "bool", "View Type": VIEW, "View Type Index": "int", "Part Type": PART,
                 "Gender": GENDER, "Any Race": "bool", "Race": RACE, "Texture Id": "int", "Mesh Id": "int"},
    "ResourceShop": {"id": "resource", "bucks": "int"},
    "storageCapacity": {"capacity": "int", "resource_1": "int", "resource_2": "int", "resource_3": "int",
                        "resource_4": "int"},
    "dailyBonusDays": {"day": "int", "level": "int", "box1": "int"},
    "dailyBonusRewards": {"boxId": "int", "dropRate": "int", "countMin": "int", "countMax": "int", "reward": "text"},
    "juiceRecipes": {
        "id": "resource", "level": "int", "loc_id": "text", "exercise_id": "int", "exercise_complete_id": "int",
        "ingredient_1": "resource", "ingredient_1_count": "int", "ingredient_2": "resource",
        "ingredient_2_count": "int", "ingredient_3": "resource", "ingredient_3_count": "int",
        "ingredient_4": "resource", "ingredient_4_count": "int", "reward_coins": "int", "reward_exp": "int",
        "make_time": "time", "drink_time": "time"},
    "fruitTrees": {"Name": "text", "Unlock Level": "int", "Type": "resource", "Cost Type": COST, "Cost": "int",
                   "Resource Type": "resource", "Resource Cost": "int", "Max Fruits": "int", "Regen Time": "time"},
    "IAP_iOS": {"id": "text", "market_id": "text", "product_type": ("Consumable", "NonConsumable", "Subscription"),
                "active": "bool", "default_cost": "float"},
    "RankAchievement": {"rank": "int", "type": "int", "goal": "int", "id": "int", "reward": "int", "parameter": "text",
                        "gameCenterID": "text", "googlePlayID": "text", "gameCircleID": "text"},
    "rankReward": {"id": "int", "reward": "int", "name": "text"},
    "sportExercises": {"id": "int", "equipmentId": "int", "exerciseTier": "int", "trainFrom": GRADE,
                       "trainTo": GRADE, "needCommodity": "resource", "duration": "time", "leverRequired": "int"},
    "sportsmen": {"id": GRADE, "locNameId": "text", "coins": "int", "bucks": "int"},
    "SportListCapacity": {"capacity": "int", "resource_1": "int", "resource_2": "int", "resource_3": "int",
                          "resource_4": "int"},
    "LaneQuestsCount": {"startLevel": "int", "questsCount": "int"},
    "sportCostumes": {"sportsmanType": GRADE, "gender": GENDER, "bodyPart": ("Torso", "Legs"), "costumeId": "int"},
}

SKIP = dict.fromkeys(("skipCostPerMinute", "freeSkipThreshold", "skipRatio", "param1", "param2", "skipPower",
                      "skipCostConst", "skipForAdDelayInMinutes"), "float") | {"minSkipCost": "int",
                                                                              "maxSkipCost": "int"}
PRICE = {"currencies": ("map", CURRENCY, "int"), "resources": ("map", "resource", "int"), "level": "int"}
PIECE = {"id": "int", "name": "text", "mesh_prefab": "text", "price": PRICE, "multiprice": [PRICE]}
PAINT = {"id": "int", "inherit": "bool", "price?": PRICE, "level": "int"}
PACK = {"id": "int", "name": "text", "coins": "int", "bucks": "int", "skipIts": "int", "iapId": "text",
        "price?": PRICE, "badge": ("None", "Best", "Popular"), "percent": "int"}
WALK = {"mode": ("Walking", "WalkingFast", "Running"), "blendAnimations": "bool", "priorityDelta": "int",
        "numRetries": "int", "retryDelay": "float"}
MATH = {"A": ("Data", "Range", "Lerp", "Random", "Level"), "Data": ["int"]}
DAILY = {"Type": QUEST, "Level": "int", "Reset": "int", "LeadTime": "int", "Related?": [MATH], "Exercise?": [MATH],
         "Equipment?": [MATH], "RewardExp": [MATH], "RewardCoins": [MATH], "Goal?": [MATH], "RelatedGoal?": [[MATH]],
         "RewardResource": [[{"Amount": "int", "Types": ["resource"]}]]}
PERIOD = {"startLevel": "int", "endLevel": "int", "impressions": "int", "impressionsPayers": "int",
          "resetTime": "time", "adCooldown": "time", "adHardCooldown": "time"}
PLACE = {"placementStr": "text", "minLevel": "int", "placementSpecificCooldown": "time"}
EXTRAS = {"Amount": "int", "OptionalItemType": EXTRA}
SOLD = {"InAppId": "text", "UniqueId": "text", "InAppIconId": "int", "CurrencyType": CURRENCY, "Amount": "int",
        "IsFree": "bool", "IsOneTimeDeal": "bool", "OptionalItemBigItemLeft?": EXTRAS,
        "OptionalItemBigItemRight?": EXTRAS, "OptionalSmallItemRight?": EXTRAS, "OptionalItems": [EXTRAS]}
CONTENT = {"coins": "int", "bucks": "int", "resources?": ("map", "resource", "int")}
TRIGGERS = "Quillfen.Liftora.Common.Triggers."
TRIGGER = {"$type": (TRIGGERS + "TimeTrigger, Liftora", TRIGGERS + "LevelTrigger, Liftora",
                     TRIGGERS + "ConditionTrigger, Liftora",
                     "Quillfen.Liftora.SpecialOffers.NoAvailableOffersTrigger, Liftora"),
           "minutes?": "int", "date?": "text", "only_level_up?": "bool",
           "requirements?": [{"$type": (TRIGGERS + "LevelTriggerCondition, Liftora",
                                        TRIGGERS + "MultiLevelTriggerCondition, Liftora",
                                        TRIGGERS + "CoinsAmountTriggerCondition, Liftora",
                                        TRIGGERS + "BucksAmountTriggerCondition, Liftora"),
                              "level?": "int", "allow_bigger_levels?": "bool", "levels?": ["int"],
                              "value?": "int"}]}
SPAN = {"minutes?": "int", "date?": "text"}
IDLE = dict.fromkeys(("timeIdleUnselectedInitial", "timeIdleUnselectedToDoSomething",
                      "timeIdleUnselectedToDoNextAction", "idleWalkChancePerSecond",
                      "idleGreetingEmoteChancePerSecond", "idleInteractionChancePerSecond", "idleInteractionMinTime",
                      "idleInteractionMaxTime", "timeIdleSelectedInitial", "timeIdleSelectedToDoSomething",
                      "idleInteractionChanceInQueuePerSecond"), "float")
MOVES = ("Move", "MoveToEquipment", "MoveToEquipmentToWork", "MoveInQueue", "IdleDefaultFollow", "IdleMove",
         "IdleInteractionMove", "EnteringRoom", "LeavingRoom", "PasserbyWalking")
TRAINER_MOVES = ("TrainerMoveToClient", "TrainerMoveToEquipment", "ClientFollow", "ClientFollowOneTime",
                 "ClientMoveToEquipmentToWork")

JSON = {
    "_balance": {
        "GameCore": {"reloadGamePauseTime": "time"},
        "Costs": {"coinsToBucksRate": "float", "platinumToBucksRate": "float", "skipItsToBucksRate": "float"},
        "Offers": {"startLevel": "int"},
        "Quests": {"DailyQuests": {"questSkipSettings": SKIP}, "TimeQuests": {"startLevel": "int"},
                   "LaneQuests": {"cooldownQuestSkipSettings": SKIP, "enableSkipButton": "bool"}},
        "StartLevels": dict.fromkeys(("showRateUs", "agency", "visitorQuests", "skipIts", "decor", "skipAll",
                                      "growthFund", "achievements", "settings", "shop", "leaderboard"), "int"),
        "Social": {"facebookConnectReward": "int"},
        "Equipment": {"Upgrades": {"experienceRewardMultipliers": ["float"], "coinsRewardMultipliers": ["float"]},
                      "sellMultiplier": "float", "sellUpgradeMultiplier": "float", "assemblySkipSettings": SKIP,
                      "repairSkipSettings": SKIP},
        "Tutorial": {"levelForDetailAnalytics": "int"},
        "JuiceBar": {"unlockOrderSlotStartPrice": "int", "juiceOrderSkipSettings": SKIP, "fruitTreeSkipSettings": SKIP},
        "Notifications": {"initNotificationsLevel": "float", "initNotificationsLevelUpDelay": "float",
                          "initNotificationsStartupDelay": "float", "dailyActiveRemainderDays": ["int"]},
        "Rooms": {"unlockOrExpandSkipSettings": SKIP}, "Shop": {"sportResourceItemSkipSettings": SKIP},
        "SkipForBucksAndAdSettings": {"useShowBoth": "bool"}},
    "CharactersBalanceData": {
        "exerciseSpeedMultiplierMin": "float", "exerciseSpeedMultiplierMax": "float", "exerciseSkipSettings": SKIP,
        "exerciseSkipSettingsNoFree": SKIP, "skipAllSkipSettings": SKIP,
        "MovementBalanceData": dict.fromkeys(MOVES, WALK) | {
            "temporarySpeedUpDuration": "float", "followDistanceThreshold": "float",
            "interactionCloseEnoughDistance": "float"},
        "TrainersBalanceData": dict.fromkeys(TRAINER_MOVES, WALK) | {
            "supportAnimationLoops": ["int"], "prepareInteractionMinTime": "float",
            "prepareInteractionMaxTime": "float", "supportBeginCooldownTime": "float",
            "supportCooldownMinTime": "float", "supportCooldownMaxTime": "float",
            "interactionCloseEnoughDistance": "float", "awaitNearEquipmentTime": "float",
            "offlineExerciseMultiplyTimeMin": "float", "offlineExerciseMultiplyTimeMax": "float",
            "offlineTrainerActivationMinPassedTime": "time", "offlineExerciseAddTimeMin": "time",
            "offlineExerciseAddTimeMax": "time"},
        "IdleSettingsBalanceData": ("map", "text", IDLE)},
    "technical_settings": {"sendAdECPMToFirebase": "bool"},
    "storage_balance": {"Resources": ("map", "resource", {"category": "text",
                                                          "availableAsSportLaneQuestReward": "bool"})},
    "EquipmentShop": [PIECE], "DecorShop": [PIECE], "FloorShop": [PAINT], "WallShop": [PAINT],
    "JuiceBar_FloorShop": [PAINT],
    "SportEquipShop": [PIECE | {"requiredUpgradeLevel": "int", "sportEquipRoomLocId": "text"}],
    "SportResourceShop": [{"id": "resource", "name": "text", "unlockTimeSeconds": "float", "bucs": "int",
                           "price": PRICE}],
    "Bank_": [PACK],
    "BankShop": {"oneTimeOfferCoefficient": "float"},
    "DynamicBankConfig": {
        "ShouldUseDynamicBank": "bool",
        "RegularItems": [{"UseCorrectionLine": "bool", "ItemSize": ("Big", "Small"), "TabName": TAB,
                          "ItemName": "text", "PackageMainIconId": "int", "MainIconId": "int", "TitleIconId": "int",
                          "BonusValue": "int", "BonusPercent": "int", "OriginalValue": "int", "InAppItem": SOLD}],
        "ConvertableBankItems": [{"TabName": TAB, "ConvertValueFrom": "int", "ConvertValueTo": "int",
                                  "MainIconId": "int", "IconFrom": "int", "IconTo": "int",
                                  "ConvertFromType": CURRENCY, "ConvertToType": CURRENCY}],
        "FreeDailyItems": [{"TabName": TAB, "MainIconId": "int", "ButtonLabel": "text", "TitleIconId": "int",
                            "LevelStartFrom": "int", "LevelStartTo": "int", "IsTutorialItem": "bool",
                            "InAppItem": SOLD}],
        "AdItems": [{"TabName": TAB, "MainIconId": "int", "TitleIconId": "int", "LevelStartFrom": "int",
                     "LevelStartTo": "int", "PlacementId": "text", "InAppItem": SOLD}]},
    "GrowthFundPremiumConfig": {"MaxLevelForReward": "int", "IconId": "int", "TotalColumnsOfRewards": "int",
                                "UsdToRavUroraRate": "float", "InAppId": "text", "PriceInUsd": "float"},
    "ProteinBankOfferConfig": {
        "ShopBankTextureId": "int", "MandatoryDeadLine": "time", "OfferIsEnabled": "bool",
        "Templates": ("map", "text", {
            "UnlockLevel": "int", "RewardMilestones": ["int"], "CompleteMilestonesRewardMultipliers": ["int"],
            "OfferActionValue": "int", "BasicOfferRewardAmount": "int", "TimeForCompletion": "time",
            "RepeatInterval": "time", "ClaimButtonCondition": ("IAP", "Ad"),
            "BasicOfferRewardType": ("Coins", "RavUrora", "Platinum"),
            "InteractableOfferActions": [("RewardedVideo", "RavUrora", "FinishedExercise")], "HudIconId": "int",
            "ActionIconId": "int", "InAppId": "text", "DescriptionTextId": "text"})},
    "TrainerIdleReward": {"minimumThresholdInSeconds": "float", "ravUroraCost": "int",
                          "coinsAmountPowerCoefficient": "float", "coinsAmountCorrectionCoefficient": "float",
                          "hardLimitDurationInSeconds": "float", "multiplyCoefficient": "float"},
    "RewardedAds": {
        "globalSettings": {"startLevel": "int", "periods": [PERIOD]},
        "placementSettings": {
            "default": PLACE, "tvBox": PLACE | {"reward": "int"}, "dailyQuestWindow": PLACE | {"reset": "time"},
            "wheelOfFortune": PLACE | {"views": "int", "reset": "time", "freeReset": "time"},
            "doubleCoins": PLACE | {"minCoinsToStart": "int"},
            "levelUpReward": PLACE | {"multiplierCurrency": "int", "multiplierResource": "int"},
            "idleTrainerReward": PLACE, "exerciseSkip": PLACE | {"skipThreshold": "time"},
            "assemblySkip": PLACE | {"skipThreshold": "time"}, "repairSkip": PLACE | {"skipThreshold": "time"},
            "InteractableOfferClaim": PLACE | {"skipThreshold": "time"}, "DynamicBankAdItemClaim": PLACE}},
    "InterstitialAds": {
        "globalSettings": {"startLevel": "int", "periods": [PERIOD], "removeAdsPurchaseId": "text"},
        "placementSettings": dict.fromkeys(("FriendVisit", "DailyQuestClaim", "AchievementClaim", "ExerciseStart",
                                            "WindowOpen"), PLACE)},
    "offers": [{"id": "text", "type": OFFER, "view?": "text", "priority": "int", "triggers": [TRIGGER], "limit": SPAN,
                "cooldown?": SPAN, "RepeatOfferOnTimeLimit?": "bool", "localisationHeaderKey": "text",
                "oldPriceId?": "text", "inapp?": "text", "inapps?": ["text"], "content?": CONTENT,
                "contents?": [CONTENT], "price?": PRICE, "MultiOfferId?": "text", "placement?": "text",
                "minVersion?": "text", "maxVersion?": "text"}],
    "offerwall": [{"placement": "text", "enabled": "bool", "conditions": [TRIGGER]}],
    "features": [{"type": ("window",), "window": "text", "key": "text"}],
    "firebase_offer_storage": [{"view": "text", "ios_link": "text", "android_link": "text", "ios_version": "int",
                                "android_version": "int", "object_name": "text"}],
    "public_news": [{"Id": "text", "Message": [{"Language": "text", "Text": "text"}], "ShowOnStartup": "bool",
                     "CurrenciesReward": [{"type": CURRENCY, "amount": "int"}]}],
    "check_connection": {"ShouldCheckConnection": "bool"},
    "DailyQuestSettings": {"TimeLimit": "int", "QuestCooldown": "int", "DiscardQuestCooldown": "int",
                           "QuestAmountUnlocks": ["int"], "Multiplier": [MATH], "QuestConfigs": [DAILY],
                           "StartedQuestConfigs": [DAILY]},
    "VisitorQuestBalance": {
        "objectives_1_weight": "float", "objectives_2_weight": "float", "objectives_3_weight": "float",
        "max_1_objectiveToLevel": "int", "max_2_objectivesToLevel": "int", "simpleEquipmentLevelThreshold": "int",
        "statsObjectiveFromLevel": "int", "exerciseProbability": "float",
        "StatsObjectives": ("map", STAT, {"coinsRewardMultiplier": "float", "experienceRewardMultiplier": "float",
                                          "skipCost": "float"}),
        "sportsmanCreationStartLevel": "int", "sportsmanCreationChance": "float",
        "upgradedEquipmentObjectiveEnabled": "bool", "upgradedEquipmentObjectiveStartLevel": "int",
        "upgradedEquipmentLevel1Offset": "int", "upgradedEquipmentLevel2Offset": "int",
        "upgradedEquipmentLevel3Offset": "int", "upgradedEquipmentRequiredChances": ["float"],
        "regenQuestSkipSettings": SKIP,
        "questEquipmentLevelRuleSets": [{"maxLevel": "int", "equipment": [{"level": "int", "count": "int"}]}],
        "questDifficultyLevelRuleSets": [{"maxLevel": "int", "tier1": "int", "tier2": "int", "tier3": "int"}],
        "equipmentUpgradeLevelRequirementRuleSets": [{"maxLevel": "int", "noUpgrade": "int", "upgrade1": "int",
                                                      "upgrade2": "int", "upgrade3": "int"}]},
    "career": {"levelToStart": "int", "careeristExpBounds": ["int"], "trainingSequenceExpReward": "int"},
    "career_names": {"Male": ["text"], "Female": ["text"]},
    "career_energy": {"CareeristEnergyValues": ["int"], "RestoreEnergySeconds": "int", "EnergyRestoreCost": "float"},
    "career_stats": {"StatsBase": "int", "MaxStatLevel": "int", "StatGrowthCoef": "float"},
    "career_equips": {"Equips": [{"Id": "text", "EnergyCost": "int", "DurationMin": "float",
                                  "Effects": ("map", STAT, "int")}]},
    "career_events": {"Items": [{"Id": "text", "MiniGame": "text", "MiniGameLevel": "text", "Complexity": "int",
                                 "MinLevel": "int", "StatsGap": "int", "Requirements": ("map", STAT, "int"),
                                 "EnergyCost": "int", "CoinsMultiplier": "int", "XpMultiplier": "int"}]},
    "career_skips": {"SingleExerciseSettings": SKIP, "TrainingSequenceSettings": SKIP},
    "WheelOfFortune": {"items": [{"type": ("Currency", "Juice", "Fruit", "SportResource", "Expand", "Storage",
                                           "Repair"), "subtype?": CURRENCY, "value": "int",
                                  "level_coefficient": "float", "dispersion_percents": "int", "weight": "int"}]},
}
PREFIXED = ("Bank_", "offers", "offerwall", "features", "firebase_offer_storage")   # keys that may be split
TEXT = ("privacy_policy", "terms_of_use")
OTHERS = ("Localization", "LocalizationLanguages")      # texts/check.py reads these

# ------------------------------------------------------- reading as the game does

faults = []


def fault(file, where, rule):
    faults.append(f"{file}: {where}: {rule}")


def csv_rows(text):
    """Header and rows: ',' and '"', '#' lines and empty lines skipped, blanks trimmed."""
    rows, row, cell, quoted, start, line, first = [], [], "", False, True, 1, 1
    was_quoted = False
    position = 0
    text = text.replace("\r\n", "\n") + "\n"
    while position < len(text):
        char = text[position]
        position += 1
        if start and not quoted:
            first = line
            if char == "#":
                position = text.index("\n", position) + 1
                line += 1
                continue
            start = False
        if quoted:
            if char == '"' and text[position:position + 1] == '"':
                cell += char
                position += 1
            elif char == '"':
                quoted = False
            else:
                cell += char
        elif char == '"' and not cell.strip():
            quoted, was_quoted, cell = True, True, ""
        elif char in ",\n":
            row.append(unescape(cell.strip()) if rows else cell.strip())
            cell = ""
            if char == "\n":
                if row != [""] or was_quoted:
                    rows.append((first, row))
                row, start, was_quoted = [], True, False
        else:
            cell += char
        line += char == "\n"
    if quoted:
        raise ValueError("a quote is never closed")
    if not rows:
        raise ValueError("the header row is missing")
    header = rows[0][1]
    if len(set(header)) != len(header):
        raise ValueError("the header names a column twice")
    for number, row in rows[1:]:
        if len(row) != len(header):
            raise ValueError(f"line {number} has {len(row)} fields, the header {len(header)}")
    return header, rows[1:]


def unescape(cell):
    if "\\" not in cell:
        return cell
    cell = re.sub(r"\\u([0-9A-Fa-f]{4})", lambda code: chr(int(code[1], 16)), cell)
    if re.search(r"(?<!\\)(\\\\)*\\([A-Za-z_](?<![nrtabefv])|$)", cell):
        raise ValueError(f"bad escape in {cell!r}")
    return cell.replace("\\\\", "\0").replace("\\n", "\n").replace("\\t", "\t").replace("\\", "").replace("\0", "\\")


def seconds(text):
    """A duration: "1d 2h 3m 4s", or whole seconds."""
    match = re.fullmatch(r"(?:(\d+)d)?\s?(?:(\d+)h)?\s?(?:(\d+)m)?\s?(?:(\d+)s)?", str(text))
    if match:
        return sum(int(part or 0) * size for part, size in zip(match.groups(), (86400, 3600, 60, 1)))
    return int(text)


def convert(cell, kind):
    """One cell; None for an empty one, which leaves the member at its default."""
    if cell == "":
        return None
    if isinstance(kind, tuple):
        for name in kind:
            if name.lower() == cell.lower():
                return name
        raise ValueError(f"{cell!r} is none of {', '.join(kind)}")
    if kind == "bool":
        return {"true": True, "false": False}.get(cell.lower()) if cell.lower() in ("true", "false") else int(cell) > 0
    if kind == "resource":
        if cell not in RESOURCES:
            raise ValueError(f"{cell!r} is no resource id")
        return cell
    return {"int": int, "float": float, "time": seconds, "text": str}[kind](cell)


def member(value, kind, file, where):
    """Tests one value of a document against its type."""
    if isinstance(kind, dict):
        if not isinstance(value, dict):
            return fault(file, where, "must be an object")
        names = {name.rstrip("?"): name for name in kind}
        for name in value:
            if name not in names:
                fault(file, where, f"unknown member {name!r}")
        for name, full in names.items():
            if name in value:
                member(value[name], kind[full], file, f"{where}.{name}")
            elif full == name:
                fault(file, where, f"member {name!r} is missing")
    elif isinstance(kind, list):
        if not isinstance(value, list):
            return fault(file, where, "must be a list")
        for number, entry in enumerate(value):
            member(entry, kind[0], file, f"{where}[{number}]")
    elif isinstance(kind, tuple) and kind[0] == "map":
        if not isinstance(value, dict):
            return fault(file, where, "must be an object")
        for name, entry in value.items():
            member(name, kind[1], file, where)
            member(entry, kind[2], file, f"{where}.{name}")
    elif isinstance(kind, tuple):
        if value not in kind:
            fault(file, where, f"{value!r} is none of {', '.join(kind)}")
    elif kind == "resource":
        if value not in RESOURCES:
            fault(file, where, f"{value!r} is no resource id")
    elif kind == "time":
        try:
            seconds(value)
        except ValueError:
            fault(file, where, f"{value!r} is no duration")
    else:
        good = {"int": int, "float": (int, float), "bool": bool, "text": str}[kind]
        if not isinstance(value, good) or (kind in ("int", "float") and isinstance(value, bool)):
            fault(file, where, f"{value!r} must be {kind}")


def once(pairs):
    names = [name for name, _ in pairs]
    if len(set(names)) != len(names):
        raise ValueError(f"a member stands twice among {names}")
    return dict(pairs)


def load():
    """Every key of the game with its content; splits of a key are joined."""
    files, loaded = {}, {}
    for path in sorted(TABLES.iterdir()):
        if path.stem.lower() in files:
            fault(path.name, "file", "a second text with this name makes the whole folder fail")
        files[path.stem.lower()] = path
    used = set()
    for key in [*CSV, *JSON, *TEXT]:
        found = [files[name] for name in files if name == key.lower()
                 or key in PREFIXED and name.startswith(key.lower())]
        if not found:
            fault(key, "file", "this key has no text")
        for path in found:
            used.add(path)
            text = path.read_text(encoding="utf-8").replace("<NEWLINE>", "\r\n")
            try:
                if key in CSV:
                    loaded[key] = table(path.name, text, CSV[key])
                elif key in JSON:
                    value = json.loads(text, object_pairs_hook=once)
                    member(value, JSON[key], path.name, "document")
                    loaded[key] = loaded.get(key, []) + value if key in PREFIXED else value
                else:
                    loaded[key] = text
            except ValueError as error:
                fault(path.name, "text", str(error))
    for path in files.values():
        if path not in used and path.stem not in OTHERS:
            fault(path.name, "file", "no key of the game has this name")
    return loaded


def table(file, text, columns):
    header, rows = csv_rows(text)
    for name in header:
        if name not in columns:
            fault(file, "header", f"no record has a column {name!r}")
    for name in columns:
        if name not in header:
            fault(file, "header", f"column {name!r} is missing")
    out = []
    for number, cells in rows:
        row = {"line": f"line {number}"}
        for name, cell in zip(header, cells):
            try:
                row[name] = convert(cell, columns.get(name, "text"))
            except ValueError as error:
                fault(file, f"line {number}, {name}", str(error))
                row[name] = None
        out.append(row)
    return out


# ----------------------------------------------------------------- the rules


def rising(values, strict=True):
    return all(a < b if strict else a <= b for a, b in zip(values, values[1:]))


def unique(file, rows, name, rule):
    seen = {}
    for row in rows:
        key = tuple(row[part] for part in name) if isinstance(name, tuple) else row[name]
        if key is None or key in seen:
            fault(file, row["line"], f"{rule} ({key})")
        seen[key] = row
    return seen


def check_levels(t):
    rows, file = t["playerLevels"], "playerLevels"
    exp = [row["exp"] for row in rows]
    if len(rows) < 2 or exp[0] != 0 or not rising(exp):
        fault(file, "exp", "must start at 0 and rise in every row, in two rows or more")
    for number, row in enumerate(rows, 1):
        if row["lvl"] != number:
            fault(file, row["line"], "row n holds the reward of level n")
    top = len(rows) - 1
    for name, level in t["_balance"]["StartLevels"].items():
        if level > top:
            fault("_balance", f"StartLevels.{name}", f"lies above the highest level {top}")
    for key, column in (("Equipment", "level requirement"), ("expand", "Unlock Level"),
                        ("equipmentUpgrades", "Unlock Level"), ("fruitTrees", "Unlock Level"),
                        ("juiceRecipes", "level"), ("sportExercises", "leverRequired"), ("TrainersUnlocks", "level")):
        for row in t[key]:
            if row[column] > top:
                fault(key, row["line"], f"opens above the highest level {top}")
    for key in ("RewardedAds", "InterstitialAds"):
        if not 0 <= t[key]["globalSettings"]["startLevel"] <= top:
            fault(key, "startLevel", "must lie within the levels")
    new = {row["level requirement"] for row in t["Equipment"]} | {row["level"] for row in t["TrainersUnlocks"]} \
        | {row["Unlock Level"] for row in t["expand"] if row["Room Name"] != "Club"} \
        | set(t["_balance"]["StartLevels"].values()) | {t["career"]["levelToStart"]}
    for level in range(2, 21):
        if not new & {level - 1, level}:
            fault(file, f"level {level}", "up to level 20 every second level brings something new")
    bundles = [row["resource_1"] for row in rows[:5]] + [row["resource_2"] for row in rows[:5]]
    first = next(row for row in t["expand"] if row["Room Name"] == "Club" and row["Cost"])
    for number in range(1, 5):
        if first[f"Resource{number}"] > bundles.count(f"Expand_0{number}"):
            fault("expand", first["line"], "the presents of levels 1 to 5 must pay the first new block")


def check_equipment(t):
    file, rows = "Equipment", t["Equipment"]
    pieces = unique(file, rows, "id", "an id must be given once")
    actions = unique("_actions", t["_actions"], "id", "an id must be given once")
    unique("LevelRequirementForExercise", t["LevelRequirementForExercise"], "id", "an id must be given once")
    needs = {row["locNameId"]: row for row in t["LevelRequirementForExercise"]}
    owner, looks = {}, {}
    for row in rows:
        looks.setdefault(row["ItemType"], []).append(row["resourceId"])
        ids = [row["ex1"], row["ex2"], row["ex3"]]
        for place, number in enumerate(ids):
            if number < 0:
                continue
            action = actions.get(number)
            if not action:
                fault(file, row["line"], f"exercise {number} is not in _actions")
                continue
            if number in owner:
                fault(file, row["line"], f"exercise {number} belongs to another piece already")
            owner[number] = row
            if action["tier"] != place + 1:
                fault(file, row["line"], f"the exercise in ex{place + 1} must have the tier {place + 1}")
        if row["ItemType"] == "Training":
            if -1 in ids:
                fault(file, row["line"], "a training piece needs its three exercises")
            elif actions[ids[0]]["locNameId"] not in needs:
                fault(file, row["line"], "its first exercise has no row in LevelRequirementForExercise")
            if not 1 <= row["trainer level requirement"] < len(t["trainerLevels"]):
                fault(file, row["line"], "no trainer can reach the trainer level")
            sizes = [row["gymSize for second"], row["gymSize for third"], row["gymSize for fourth"]]
            copies = row["maxInStock"] - 1
            if not rising(sizes[:copies], False):
                fault(file, row["line"], "a further copy must not need a smaller club")
            if -1 in sizes[:copies] or set(sizes[copies:]) - {-1}:
                fault(file, row["line"], "a club size for each copy up to maxInStock, and -1 beyond")
    for kind, numbers in looks.items():
        if sorted(numbers) != list(range(len(numbers))):
            fault(file, kind, "resourceId must number the looks of a kind from 0 without a gap")
    for row in t["_actions"]:
        if not any(row[f"{stat} exp"] for stat in STAT):
            fault("_actions", row["line"], "an exercise without any stat has no type")
    for row in t["LevelRequirementForExercise"]:
        if row["locNameId"] not in {action["locNameId"] for action in t["_actions"]}:
            fault("LevelRequirementForExercise", row["line"], "no exercise has this locNameId")
    for number, level in ((1, 1), (5, 1), (7, 2)):
        if number not in pieces or pieces[number]["ItemType"] != "Training" \
                or pieces[number]["level requirement"] > level:
            fault(file, f"id {number}", f"the first visitors want this training piece at level {level}")
    if not seconds_of(pieces, 3):
        fault(file, "id 3", "the delivery that the tutorial skips must take time")
    if 185 not in pieces or pieces[185]["ItemType"] != "Sport":
        fault(file, "id 185", "the sport club's tutorial needs this sport piece")


def seconds_of(pieces, number):
    return number in pieces and pieces[number]["assemble time 1"]


def check_shops(t):
    pieces = {row["id"]: row for row in t["Equipment"]}
    upgradable = {row["Estate Type Id"] for row in t["equipmentUpgrades"]}
    for key, kind in (("EquipmentShop", "Training"), ("DecorShop", "Decor"), ("SportEquipShop", "Sport")):
        ids = [row["id"] for row in t[key]]
        for number in set(ids) ^ {row["id"] for row in t["Equipment"] if row["ItemType"] == kind}:
            fault(key, f"id {number}", f"each {kind} piece of Equipment needs one row, and no other")
        for row in t[key]:
            if ids.count(row["id"]) > 1:
                fault(key, f"id {row['id']}", "stands twice")
            for price in [row["price"], *row["multiprice"]]:
                if not any(price["currencies"].get(name, 0) > 0 for name in ("Coins", "RavUrora")):
                    fault(key, f"id {row['id']}", "a price in neither currency leaves no price to sell for")
                elif row["id"] in upgradable and price["currencies"].get("RavUrora", 0) > 0:
                    fault(key, f"id {row['id']}", "a piece for gems must have no upgrades: they would sell for gems")
            if row["id"] in pieces and row["name"] != pieces[row["id"]]["locNameId"]:
                fault(key, f"id {row['id']}", "the name must be the piece's locNameId")
    for key in ("FloorShop", "WallShop"):
        ids = [row["id"] for row in t[key]]
        if not ids or len(set(ids)) != len(ids) or min(ids) < 0 or max(ids) > 99:
            fault(key, "id", "at least one row, ids from 0 to 99, each once")
        for row in t[key]:
            if "price" not in row:
                fault(key, f"id {row['id']}", "has no price")
    floors = {row["id"] for row in t["FloorShop"]}
    for row in t["JuiceBar_FloorShop"]:
        if row["inherit"] and row["id"] not in floors or not row["inherit"] and "price" not in row:
            fault("JuiceBar_FloorShop", f"id {row['id']}", "inherits a floor that FloorShop lacks, or has no price")
    upgrades = unique("equipmentUpgrades", t["equipmentUpgrades"], ("Estate Type Id", "Upgrade Level"),
                      "a piece's upgrade stands once")
    best = 0
    for (number, step), row in upgrades.items():
        best = max(best, step)
        if number not in pieces or (step > 1 and (number, step - 1) not in upgrades) or step < 1:
            fault("equipmentUpgrades", row["line"], "belongs to no piece, or the upgrade before it is missing")
        elif step > 1 and row["Unlock Level"] < upgrades[number, step - 1]["Unlock Level"]:
            fault("equipmentUpgrades", row["line"], "opens before the upgrade below it")
    for name, values in t["_balance"]["Equipment"]["Upgrades"].items():
        if len(values) <= best or values[0] != 1 or not rising(values, False):
            fault("_balance", f"Equipment.Upgrades.{name}", f"needs 1.0 and {best} rising values after it")
    chances = t["VisitorQuestBalance"]["upgradedEquipmentRequiredChances"]
    if len(chances) <= best or not rising(chances, False):
        fault("VisitorQuestBalance", "upgradedEquipmentRequiredChances", f"needs {best + 1} rising values")


def check_rooms(t):
    file = "expand"
    rows = unique(file, t["expand"], ("Room Name", "Expand Level"), "a room's step stands once")
    for room in ("Club", "SportClub", "JuiceBar"):
        steps = sorted(step for name, step in rows if name == room)
        if steps != list(range(len(steps))) or not steps:
            fault(file, room, "its steps must run from 0 without a gap")
            continue
        paid = [step for step in steps if rows[room, step]["Cost"] > 0]
        start = 5 if room == "Club" else 0
        if paid != steps[start:]:
            fault(file, room, f"the first paid step must be {start}, and all after it")
        if not rising([rows[room, step]["Unlock Level"] for step in paid], False):
            fault(file, room, "a later step must not open earlier")
        for step in paid:
            row = rows[room, step]
            if room == "Club" and (row["Duration"] or not any(row[f"Resource{n}"] for n in range(1, 5))):
                fault(file, row["line"], "a block of the club takes no time and costs at least one resource")
            if room != "Club" and not row["Duration"]:
                fault(file, row["line"], "the room needs a time to build")
    if not rows["Club", 1]["Unlock Level"]:
        fault(file, "Club 1", "its level opens the style window and must be set")
    style, capacity = t["style"], t["Capacity"]
    if not rising([row["StyleNeeded"] for row in style]) or not rising([row["style level"] for row in style]):
        fault("style", "rows", "levels and points must rise")
    if not rising([row["Capacity"] for row in capacity], strict=False) or [row["style level"] for row in capacity] \
            != [row["style level"] for row in style]:
        fault("Capacity", "rows", "must not fall, and name the style levels of style")
    if capacity[0]["Capacity"] < 4:
        fault("Capacity", capacity[0]["line"], "must not fall below the 4 visitors of player level 3")


def check_resources(t):
    listed = t["storage_balance"]["Resources"]
    priced = {row["id"]: row["bucks"] for row in t["ResourceShop"]}
    for name in RESOURCES:
        if name not in listed:
            fault("storage_balance", name, "the storage refuses a resource that is not listed")
        if priced.get(name, 0) < 1:
            fault("ResourceShop", name, "a resource without a price is free when it is short")
    for name, row in listed.items():
        if name.startswith("Juice") != (row["category"] == "Juice"):
            fault("storage_balance", name, "juices, and only juices, have the category Juice")
    if not any(row["availableAsSportLaneQuestReward"] for row in listed.values()):
        fault("storage_balance", "Resources", "one resource at least must be a lane quest's reward")
    if t["storageCapacity"][0]["capacity"] < 1 or not rising([row["capacity"] for row in t["storageCapacity"]]):
        fault("storageCapacity", "capacity", "must start above 0 and rise")
    for row in t["storageCapacity"][1:]:
        if not any(row[f"resource_{number}"] for number in range(1, 5)):
            fault("storageCapacity", row["line"], "an upgrade must cost something")
    if t["_balance"]["Costs"]["coinsToBucksRate"] <= 0:
        fault("_balance", "Costs.coinsToBucksRate", "must be above 0, a sale divides by it")


def check_people(t):
    for key in ("FirstName", "LastName"):
        unique(key, t[key], "id", "an id must be given once")
        for gender in GENDER:
            if len({row["Name"] for row in t[key] if row[gender]}) < 60:
                fault(key, gender, "60 names a gender are wanted")
    names = sorted(unique("TrainerNames", t["TrainerNames"], "id", "an id must be given once"))
    unlocks = t["TrainersUnlocks"]
    if not unlocks or names[:len(unlocks)] != list(range(len(unlocks))):
        fault("TrainerNames", "id", "every trainer of TrainersUnlocks needs a name, from id 0")
    if not rising([row["level"] for row in unlocks]):
        fault("TrainersUnlocks", "level", "must rise")
    levels = t["trainerLevels"]
    if len(levels) < 2 or levels[0]["exp"] or not rising([row["exp"] for row in levels]):
        fault("trainerLevels", "exp", "must start at 0 and rise, in two rows or more")
    if levels[0]["clients"] < 1 or max(row["clients"] for row in levels) > 4 \
            or not rising([row["clients"] for row in levels], False):
        fault("trainerLevels", "clients", "1 to 4, never falling")
    if not t["personsPhrases"]:
        fault("personsPhrases", "rows", "a leaving visitor needs something to say")
    for name, value in t["TrainerIdleReward"].items():
        if value <= 0:
            fault("TrainerIdleReward", name, "must be above 0")
    for view in ("Gym", "Street", "TrainerClient"):
        for gender in GENDER:
            for part in PART:
                if not any(row["Gender"] == gender and row["Part Type"] == part
                           and (row["Any View Type"] or row["View Type"] == view) for row in t["costumes"]):
                    fault("costumes", f"{view}, {gender}", f"no {part}")
    for number in range(len(unlocks)):
        for part in PART:
            if not any(row["View Type"] == "Trainer" and row["View Type Index"] == number
                       and row["Part Type"] == part for row in t["costumes"]):
                fault("costumes", f"Trainer {number}", f"no {part}")
    data = t["CharactersBalanceData"]
    if "Person" not in data["IdleSettingsBalanceData"]:
        fault("CharactersBalanceData", "IdleSettingsBalanceData", "the row Person serves every kind and is needed")
    if not 0 < data["exerciseSpeedMultiplierMin"] <= data["exerciseSpeedMultiplierMax"]:
        fault("CharactersBalanceData", "exerciseSpeedMultiplier", "must be above 0, and the least not above the most")
    trainers = data["TrainersBalanceData"]
    if trainers["ClientFollow"]["numRetries"] >= 0 or trainers["ClientFollowOneTime"]["numRetries"] < 0:
        fault("CharactersBalanceData", "ClientFollow", "tries without end, ClientFollowOneTime a number of times")
    moves = data["MovementBalanceData"] | trainers
    for name in ("MoveToEquipmentToWork", "ClientMoveToEquipmentToWork", "TrainerMoveToClient",
                 "TrainerMoveToEquipment", "ClientFollow"):
        if moves[name]["priorityDelta"] <= 15:
            fault("CharactersBalanceData", name, "priorityDelta above 15, or they wait before trainers at work in narrow ways")


def check_visitor_quests(t):
    balance = t["VisitorQuestBalance"]
    for name in ("questEquipmentLevelRuleSets", "questDifficultyLevelRuleSets",
                 "equipmentUpgradeLevelRequirementRuleSets"):
        if not rising([row["maxLevel"] for row in balance[name]]):
            fault("VisitorQuestBalance", name, "maxLevel must rise")
    for rules in balance["questEquipmentLevelRuleSets"]:
        wanted = {rule["level"] for rule in rules["equipment"]}
        for row in t["Equipment"]:
            level = row["level requirement"]
            if row["ItemType"] == "Training" and level <= rules["maxLevel"] and level not in wanted:
                fault("VisitorQuestBalance", f"questEquipmentLevelRuleSets up to {rules['maxLevel']}",
                      f"no guest wants {row['locNameId']} without a rule of level {level}")
    if set(balance["StatsObjectives"]) != set(STAT):
        fault("VisitorQuestBalance", "StatsObjectives", "needs the four stats")
    if balance["max_1_objectiveToLevel"] > balance["max_2_objectivesToLevel"]:
        fault("VisitorQuestBalance", "max_1_objectiveToLevel", "lies above max_2_objectivesToLevel")


def check_daily(t):
    file, settings = "DailyQuestSettings", t["DailyQuestSettings"]
    unlocks = settings["QuestAmountUnlocks"]
    if not rising(unlocks) or unlocks[0] > t["_balance"]["StartLevels"]["visitorQuests"]:
        fault(file, "QuestAmountUnlocks", "must rise and start at or below StartLevels.visitorQuests")
    kinds = [config["Type"] for config in settings["QuestConfigs"]]
    if sorted(kinds) != sorted(QUEST[:-1]):
        fault(file, "QuestConfigs", f"one entry for each of {', '.join(QUEST[:-1])}")
    for group in ("QuestConfigs", "StartedQuestConfigs"):
        for config in settings[group]:
            where = f"{group} {config['Type']}"
            grades = max(len(config.get("Goal", [0])), len(config.get("RelatedGoal", [0])))
            for name in ("Related", "Exercise", "Equipment", "RewardExp", "RewardCoins", "Goal", "RelatedGoal",
                         "RewardResource"):
                if name in config and len(config[name]) < grades:
                    fault(file, where, f"{name} needs {grades} entries, one a grade")
            wanted = {"Stats": "Related", "ExerciseTier": "Related", "Exercise": "Exercise",
                      "Equipment": "Equipment", "BuyEquip": "Equipment"}.get(config["Type"])
            if wanted and wanted not in config:
                fault(file, where, f"needs {wanted}")
            for math in config.get("Goal", []):
                if math["A"] not in ("Data", "Range", "Lerp") or math["Data"][0] < 1:
                    fault(file, where, "a goal of 0 is complete at once")
            for related, goals in zip(config.get("Related", []), config.get("RelatedGoal", [])):
                if related["A"] == "Range" and len(goals) < related["Data"][1]:
                    fault(file, where, "RelatedGoal must cover the range of Related")
            if any(not draw["Types"] for draws in config["RewardResource"] for draw in draws):
                fault(file, where, "a draw of resources without any kind")
            if config["Type"] == "BuyEquip" and config["Equipment"][0]["Data"][0] \
                    not in {row["id"] for row in t["EquipmentShop"]}:
                fault(file, where, "wants a piece that is not sold")
    first = [config["Type"] for config in settings["StartedQuestConfigs"]]
    if len(first) != 2 or first.count("BackPack") != 1:
        fault(file, "StartedQuestConfigs", "one quest and the backpack fill the first two places")
    tiers = next(config for config in settings["QuestConfigs"] if config["Type"] == "ExerciseTier")
    if tiers["Level"] < 11:
        fault(file, "ExerciseTier", "exercises of tier 3 are offered from level 11 only")


def check_bonus(t):
    boxes = {}
    for row in t["dailyBonusRewards"]:
        if row["reward"] not in ("Coins", "Bucks", *RESOURCES):
            fault("dailyBonusRewards", row["line"], f"{row['reward']!r} is neither money nor a resource")
        if row["countMin"] < 1 or row["countMin"] > row["countMax"]:
            fault("dailyBonusRewards", row["line"], "countMin must be 1 or more and not above countMax")
        boxes[row["boxId"]] = boxes.get(row["boxId"], 0) + row["dropRate"]
    bands = {}
    for row in t["dailyBonusDays"]:
        bands.setdefault(row["level"], []).append(row["day"])
        if not boxes.get(row["box1"]):
            fault("dailyBonusDays", row["line"], f"box {row['box1']} holds no reward with a weight")
    for level, days in bands.items():
        if len(days) < 28 or not rising(days):
            fault("dailyBonusDays", f"level {level}", "needs 28 days, numbered upwards")


def check_juice(t):
    actions = {row["id"]: row for row in t["_actions"]}
    recipes, trees = t["juiceRecipes"], t["fruitTrees"]
    if not 1 <= len(recipes) <= 8 or recipes[0]["id"] != "Juice_01" \
            or not rising([row["level"] for row in recipes], False):
        fault("juiceRecipes", "rows", "1 to 8 rows by rising level, apple juice first")
    grown = {row["Type"]: row["Unlock Level"] for row in trees}
    unique("juiceRecipes", recipes, "id", "a juice has one recipe")
    for row in recipes:
        for name in ("exercise_id", "exercise_complete_id"):
            if row[name] not in actions or not actions[row[name]]["duration"]:
                fault("juiceRecipes", row["line"], f"{name} names no exercise with a duration")
        need = [(row[f"ingredient_{n}"], row[f"ingredient_{n}_count"]) for n in range(1, 5)
                if row[f"ingredient_{n}"]]
        if not need or len({name for name, _ in need}) != len(need) or any(not count for _, count in need):
            fault("juiceRecipes", row["line"], "names its fruits once each, with their counts")
        for name, _ in need:
            if grown.get(name, 99) > row["level"]:
                fault("juiceRecipes", row["line"], f"{name} does not grow yet at this level")
    if recipes[0]["ingredient_1"] != "Fruit_01" or recipes[0]["ingredient_1_count"] > 4:
        fault("juiceRecipes", recipes[0]["line"], "the tutorial gives 4 apples for the first juice")
    unique("fruitTrees", trees, "Name", "a tree's name is its key")
    room = next(row for row in t["expand"] if row["Room Name"] == "JuiceBar")
    if trees[0]["Type"] != "Fruit_01" or trees[0]["Cost"] or trees[0]["Unlock Level"] > room["Unlock Level"]:
        fault("fruitTrees", trees[0]["line"], "the first tree bears apples, is free and opens with the room")
    for row in trees:
        if row["Max Fruits"] < 1 or not row["Regen Time"]:
            fault("fruitTrees", row["line"], "needs fruits and a time to grow them")
    seats = [row for row in t["Equipment"] if row["ItemType"] == "ActiveDecor" and row["ex1"] > 0]
    if not seats or actions[seats[0]["ex1"]]["duration"]:
        fault("Equipment", "ActiveDecor", "the bar needs a seat whose exercise has no end")


def check_sport(t):
    pieces = {row["id"]: row for row in t["Equipment"]}
    sportsmen = t["sportsmen"]
    if [row["id"] for row in sportsmen] != list(GRADE) or not rising([row["coins"] for row in sportsmen]) \
            or sportsmen[0]["coins"] < 1:
        fault("sportsmen", "rows", "13 grades in order, coins above 0 and rising")
    unique("sportExercises", t["sportExercises"], "id", "an id must be given once")
    sold = {row["id"]: row for row in t["SportResourceShop"]}
    for row in t["sportExercises"]:
        piece = pieces.get(row["equipmentId"])
        if not piece or piece["ItemType"] != "Sport":
            fault("sportExercises", row["line"], "is done on no sport piece")
        elif piece[f"ex{row['exerciseTier'] + 1}"] < 0:
            fault("sportExercises", row["line"], "the piece has no exercise of this tier")
        elif row["leverRequired"] < piece["level requirement"]:
            fault("sportExercises", row["line"], "opens before its piece")
        if GRADE.index(row["trainTo"]) != GRADE.index(row["trainFrom"]) + 1:
            fault("sportExercises", row["line"], "raises a sportsman by one grade")
        if row["needCommodity"] not in sold:
            fault("sportExercises", row["line"], "needs a resource that SportResourceShop lacks")
        if row["id"] < 0 or not row["duration"]:
            fault("sportExercises", row["line"], "needs an id of 0 or more and a duration")
    for grade in GRADE[1:]:
        if not any(row["trainTo"] == grade for row in t["sportExercises"]):
            fault("sportExercises", grade, "no exercise leads to this grade")
    first = next(row for row in t["sportExercises"] if row["equipmentId"] == 185)
    if (first["trainFrom"], first["needCommodity"]) != ("Sportsman_0", "Sport_01"):
        fault("sportExercises", first["line"], "the tutorial trains a beginner with a bottle of water on piece 185")
    counts = t["LaneQuestsCount"]
    opens = next(row for row in t["expand"] if row["Room Name"] == "SportClub")["Unlock Level"]
    if not rising([row["startLevel"] for row in counts]) or counts[0]["startLevel"] > opens \
            or not all(1 <= row["questsCount"] <= 5 for row in counts):
        fault("LaneQuestsCount", "rows", "1 to 5 quests, by rising level, from the opening of the sport club")
    if not t["SportListCapacity"] or not rising([row["capacity"] for row in t["SportListCapacity"]]):
        fault("SportListCapacity", "capacity", "must rise")
    dressed = unique("sportCostumes", t["sportCostumes"], ("sportsmanType", "gender", "bodyPart"), "stands twice")
    if len(dressed) != 52:
        fault("sportCostumes", "rows", "13 grades, 2 genders, torso and legs: 52 rows")


def check_achievements(t):
    file, rows = "RankAchievement", t["RankAchievement"]
    pieces = {row["id"] for row in t["Equipment"]}
    unique(file, rows, ("rank", "type", "id"), "two tasks of a rank and type need two ids")
    ranks = sorted({row["rank"] for row in rows})
    rewards = unique("rankReward", t["rankReward"], "id", "a rank stands once")
    if ranks != list(range(1, len(ranks) + 1)):
        fault(file, "rank", "ranks must run from 1 without a gap")
    for rank in ranks:
        if rank not in rewards:
            fault("rankReward", f"rank {rank}", "is missing")
    most = {5: sum(row["Room Name"] == "Club" and row["Cost"] > 0 for row in t["expand"]),
            6: len(t["playerLevels"]) - 1, 7: len(t["style"]) + 1, 10: 28, 12: t["storageCapacity"][-1]["capacity"],
            21: t["SportListCapacity"][-1]["capacity"]}
    for row in rows:
        kind = row["type"]
        if row["goal"] > most.get(kind, row["goal"]):
            fault(file, row["line"], f"can never be reached, the most is {most[kind]}")
        if row["goal"] < 1 or not 0 <= kind <= 25 or kind in (9, 15):
            fault(file, row["line"], "a goal below 1, or a kind that nothing counts")
        if kind == 1 and row["id"] not in pieces:
            fault(file, row["line"], "names no piece of Equipment")
        if kind == 24 and not 0 <= row["id"] < len(t["fruitTrees"]):
            fault(file, row["line"], "names no tree")
        if kind in (22, 23, 24) and row["parameter"] not in RESOURCES:
            fault(file, row["line"], "its parameter is no resource")
        if kind == 14 and row["goal"] not in (2, 3):
            fault(file, row["line"], "only the stages 2 and 3 of the sport club have names")
        if kind == 23 and row["rank"] == 5 and row["id"] == 5:
            fault(file, row["line"], "changes its id when a game is loaded")


def check_money(t):
    products = unique("IAP_iOS", t["IAP_iOS"], "id", "a product stands once")
    bank = t["Bank_"]
    for name, wanted in (("coins", 6), ("bucks", 6)):
        if sum(1 for row in bank if row[name]) != wanted:
            fault("Bank_", name, f"the tutorial waits for exactly {wanted} packs")
    for row in bank:
        if row["iapId"] not in products:
            fault("Bank_", f"id {row['id']}", "names a product that IAP_iOS lacks")
        if sum(1 for name in ("coins", "bucks", "skipIts") if row[name]) != 1:
            fault("Bank_", f"id {row['id']}", "gives one currency")
    if len({row["id"] for row in bank}) != len(bank):
        fault("Bank_", "id", "is the number of a picture, each once")
    ids = set()
    for row in t["offers"]:
        where = f"offer {row['id']}"
        wanted = row.get("inapps", []) + [row[name] for name in ("inapp",) if name in row]
        contents = row.get("contents", []) + [row[name] for name in ("content",) if name in row]
        if row["id"] in ids:
            fault("offers", where, "stands twice")
        ids.add(row["id"])
        if not row["triggers"] or not (row["limit"].get("minutes") or row["limit"].get("date")):
            fault("offers", where, "without a trigger or a limit it is never shown, or for ten minutes")
        if row["type"] != "CrossPromo" and (not wanted or len(contents) < len(wanted)):
            fault("offers", where, "needs a product, and a content for each")
        for product in wanted + [row[name] for name in ("oldPriceId",) if name in row]:
            if product not in products:
                fault("offers", where, f"product {product!r} is not in IAP_iOS")
    dynamic, sold, unique_ids = t["DynamicBankConfig"], [], []
    for group in ("RegularItems", "FreeDailyItems", "AdItems"):
        for row in dynamic[group]:
            item = row["InAppItem"]
            sold.append(item["InAppId"])
            unique_ids.append(item["UniqueId"])
            if item["IsFree"] != (group != "RegularItems"):
                fault("DynamicBankConfig", item["InAppId"], "IsFree is true for free and video items, and only there")
            if group == "RegularItems" and item["InAppId"] not in products:
                fault("DynamicBankConfig", item["InAppId"], "is not in IAP_iOS")
    if len(set(sold)) != len(sold) or len(set(unique_ids)) != len(unique_ids) \
            or set(sold) & {row["iapId"] for row in bank}:
        fault("DynamicBankConfig", "InAppId", "each stands once, and not in the classic bank")
    place = t["RewardedAds"]["placementSettings"]["DynamicBankAdItemClaim"]["placementStr"]
    for row in dynamic["AdItems"]:
        if row["PlacementId"] != place:
            fault("DynamicBankConfig", row["InAppItem"]["InAppId"], f"its placement must be {place!r}")
    for tab in {row["TabName"] for group in ("RegularItems", "FreeDailyItems") for row in dynamic[group]}:
        if not any(row["TabName"] == tab and row["IsTutorialItem"] for row in dynamic["FreeDailyItems"]):
            if tab in ("RavUrora", "Coins"):
                fault("DynamicBankConfig", tab, "a tutorial opens this tab and needs a free item in it")
    fund = t["GrowthFundPremiumConfig"]
    if fund["TotalColumnsOfRewards"] < 2 or fund["PriceInUsd"] <= 0 or fund["UsdToRavUroraRate"] <= 0:
        fault("GrowthFundPremiumConfig", "members", "two columns or more, price and rate above 0")
    if "growthfund_20" not in products or fund["InAppId"] != "growthfund_20":
        fault("IAP_iOS", "growthfund_20", "is the growth fund's product")
    piggy = t["ProteinBankOfferConfig"]
    if not piggy["Templates"]:
        fault("ProteinBankOfferConfig", "Templates", "needs one template at least")
    levels = {row["UnlockLevel"] for row in piggy["Templates"].values()}
    for level in sorted(set(range(min(levels), max(levels))) - levels):
        fault("ProteinBankOfferConfig", f"level {level}", "has no template, and would take the piggy bank away")
    for name, row in piggy["Templates"].items():
        if row["UnlockLevel"] < 1 or not rising(row["RewardMilestones"]) \
                or len(row["RewardMilestones"]) != len(row["CompleteMilestonesRewardMultipliers"]):
            fault("ProteinBankOfferConfig", name, "a level from 1, rising milestones, one multiplier each")
        if not seconds(row["TimeForCompletion"]) and not seconds(piggy["MandatoryDeadLine"]):
            fault("ProteinBankOfferConfig", name, "both durations are zero")
        if row["InAppId"] not in products:
            fault("ProteinBankOfferConfig", name, f"product {row['InAppId']!r} is not in IAP_iOS")


def check_growth_fund(t):
    file = "GrowthFund/GrowthFundData.json"
    rows = json.loads((DATA / file).read_text(encoding="utf-8"))
    names = "Quillfen.Liftora.Modules.BattlePass.Data."
    classes = {"Coins": "CoinsReward", "RavUrora": "MoneyReward", "Platinum": "PlatinumReward"}
    lines = {True: [], False: []}
    if len({row["Id"] for row in rows}) != len(rows):
        fault(file, "Id", "ids are unique over both lines")
    for row in rows:
        reward = row["Reward"]
        lines[reward["IsPremium"]].append(row["Requirement"]["Value"])
        if not reward["$type"].startswith(names + str(classes.get(reward["RewardType"])) + ","):
            fault(file, row["Id"], "pays coins, RavUrora or platinum, with the class of that name")
    if sorted(lines[True]) != sorted(lines[False]) \
            or len(lines[True]) != t["GrowthFundPremiumConfig"]["TotalColumnsOfRewards"]:
        fault(file, "levels", "both lines have the same levels, one a column")


def check_ads(t):
    for key in ("RewardedAds", "InterstitialAds"):
        periods = t[key]["globalSettings"]["periods"]
        if not periods or any(not seconds(row["resetTime"]) for row in periods):
            fault(key, "periods", "needs one period at least, each with a time to reset")
        names = [row["placementStr"] for row in t[key]["placementSettings"].values()]
        if len(set(names)) != len(names) or "" in names:
            fault(key, "placementStr", "every placement has a name of its own")
    wheel = t["WheelOfFortune"]["items"]
    if len(wheel) != 12 or not any(row["weight"] for row in wheel):
        fault("WheelOfFortune", "items", "12 prizes, one at least with a weight")
    for number, row in enumerate(wheel):
        if (row["type"] == "Currency") != ("subtype" in row):
            fault("WheelOfFortune", f"items[{number}]", "a currency, and only a currency, has a subtype")


def check_career(t):
    for gender in GENDER:
        if len(set(t["career_names"][gender])) < 4:
            fault("career_names", gender, "the runner and three rivals need four names")
    energy = t["career_energy"]
    if not energy["CareeristEnergyValues"] or energy["RestoreEnergySeconds"] < 1:
        fault("career_energy", "members", "needs energy values and a time above 0")
    if t["career_stats"]["StatsBase"] < 5:
        fault("career_stats", "StatsBase", "below 5 a new careerist is never finished")
    bounds = t["career"]["careeristExpBounds"]
    if len(bounds) < 2 or bounds[0] or not rising(bounds):
        fault("career", "careeristExpBounds", "must start at 0 and rise")
    rows = {row["Id"]: row for row in t["career_equips"]["Equips"]}
    for piece in t["EquipmentShop"]:
        if not rows.get(piece["name"], {}).get("Effects"):
            fault("career_equips", piece["name"], "a training piece needs an entry with an effect")
    longest = {row["locNameId"]: row["ex3"] for row in t["Equipment"]}
    actions = {row["id"]: row for row in t["_actions"]}
    for row in rows.values():
        by_hand = actions[longest[row["Id"]]]
        for stat, points in row["Effects"].items():
            if points / row["DurationMin"] < 0.95 * by_hand[f"{stat} exp"] / by_hand["duration"] * 60:
                fault("career_equips", row["Id"], "a programme brings less than the same time spent by hand")
    for row in t["career_events"]["Items"]:
        if not row["Requirements"] or row["MinLevel"] >= len(bounds):
            fault("career_events", row["Id"], "needs a requirement, and a level that a careerist can reach")
        if max(row["Requirements"].values()) > t["career_stats"]["MaxStatLevel"]:
            fault("career_events", row["Id"], "asks for a stat level that nobody can reach")
        if row["EnergyCost"] > min(energy["CareeristEnergyValues"]) and row["MinLevel"] == 1:
            fault("career_events", row["Id"], "costs more energy than a beginner has")


def check_legal(t):
    if not t["privacy_policy"].split("\n")[0].strip().isdigit():
        fault("privacy_policy", "line 1", "must be the version number")
    if not t["terms_of_use"].strip():
        fault("terms_of_use", "text", "is empty")


def footprints():
    """Cells that each piece covers: the size of its recipe."""
    recipes = DATA.parent / "look" / "world" / "recipes"
    sizes = {path.stem: json.loads(path.read_text(encoding="utf-8")).get("size", [1, 1])
             for path in recipes.glob("*/*.json")}
    return {name: wide * deep for name, (wide, deep) in sizes.items()}


RULES = [check_levels, check_equipment, check_shops, check_rooms, check_resources, check_people,
         check_visitor_quests, check_daily, check_bonus, check_juice, check_sport, check_achievements, check_money,
         check_growth_fund, check_ads, check_career, check_legal]


def main():
    tables = load()
    for rule in RULES:
        try:
            rule(tables)
        except (KeyError, IndexError, TypeError, StopIteration, OSError) as error:
            fault(rule.__name__, "not run to its end", f"{type(error).__name__} {error}")
    for line in faults:
        print(line)
    print(f"{len(CSV) + len(JSON) + len(TEXT)} keys, {len(faults)} faults")
    return 1 if faults else 0


if __name__ == "__main__":
    sys.exit(main())
