/*  The kinds of the game's first windows, see WindowType. They have a space of their own, because many are named like
    their features. A new feature declares its kind in its own folder.  */
#pragma once

#include "game/ui/windows/WindowType.h"

namespace Quillfen::Liftora::WindowTypes {

/*  What is current while no window is open.  */
class NoWindow : public WindowlessKind<NoWindow> {};
/*  The kind of a view that shows and hides itself.  */
class OtherWindowType : public WindowlessKind<OtherWindowType> {};

// These stand ready in the gym's scene.
class PopUp : public WindowKind<PopUp> {};
// The class names itself in the angle brackets because KeyOf<Kind>() makes the key from that
// argument. A copied line that kept WindowKind<PopUp> would still compile, and
// ConfirmWithBucksWt() would then equal PopUp().
class ConfirmWithBucksWt : public WindowKind<ConfirmWithBucksWt> {};
class BuyWithResources : public WindowKind<BuyWithResources> {};
class TutorialMsg : public WindowKind<TutorialMsg> {};
class CheckConnectionWindow : public WindowKind<CheckConnectionWindow> {};
class JuiceBarLocked : public WindowKind<JuiceBarLocked> {};
// The class adds no data to WindowType, so nothing is lost when it is passed by value as one: the
// key is all that a comparison needs.
class DailyBonus : public WindowKind<DailyBonus> {};
class VisitorQuests : public WindowKind<VisitorQuests> {};
class Trainers : public WindowKind<Trainers> {};
class RankAchievements : public WindowKind<RankAchievements> {};
class RankLvlUp : public WindowKind<RankLvlUp> {};
class UpgradeEquipment : public WindowKind<UpgradeEquipment> {};
// The ending is part of the name. Only what stands before the last dot is cut off, so data has to
// say "MakeJuiceWindow"; "MakeJuice" finds no kind, and reading it throws a JsonError.
class MakeJuiceWindow : public WindowKind<MakeJuiceWindow> {};
class SportsmansList : public WindowKind<SportsmansList> {};
class SportsmenAgency : public WindowKind<SportsmenAgency> {};

// These are made from a template when they are asked for.
class AdsStartPopUp : public WindowKind<AdsStartPopUp> {};
// Renaming such a class also changes the name that data must use, and the name under which its
// template is looked for when none is named like the window's class.
class BeachLocked : public WindowKind<BeachLocked> {};
class StadiumLocked : public WindowKind<StadiumLocked> {};
class SportClubLocked : public WindowKind<SportClubLocked> {};
class WheelOfFortuneLocked : public WindowKind<WheelOfFortuneLocked> {};
class BuyMissingResources : public WindowKind<BuyMissingResources> {};
class BuyWithBucks : public WindowKind<BuyWithBucks> {};
class ModalDialogWt : public WindowKind<ModalDialogWt> {};
class ZidaHint : public WindowKind<ZidaHint> {};
// Unrelated to ZidaHint in spite of the name: kinds are equal only if their keys are. Code that
// treats both alike has to test for both.
class ZidaModalHint : public WindowKind<ZidaModalHint> {};
class Welcome : public WindowKind<Welcome> {};
class Unlock : public WindowKind<Unlock> {};
class CoinsBank : public WindowKind<CoinsBank> {};
class RavuroraBank : public WindowKind<RavuroraBank> {};
class SkipItsBank : public WindowKind<SkipItsBank> {};
class DynamicBankWindow : public WindowKind<DynamicBankWindow> {};
class InApp : public WindowKind<InApp> {};
class OfferWallReward : public WindowKind<OfferWallReward> {};
// The declaration alone opens nothing. Some class derived from Window must return this kind from
// GetWindowType() and have a template, or GetWindowById() throws NoSuchWindowFoundException.
class XShop : public WindowKind<XShop> {};
class SpecialOffersWt : public WindowKind<SpecialOffersWt> {};
class GrowthFundWindow : public WindowKind<GrowthFundWindow> {};
class WheelOfFortuneWindowType : public WindowKind<WheelOfFortuneWindowType> {};
class FriendsList : public WindowKind<FriendsList> {};
class Leaderboard : public WindowKind<Leaderboard> {};
class NewsWindowType : public WindowKind<NewsWindowType> {};
class GymCustomize : public WindowKind<GymCustomize> {};
class Style : public WindowKind<Style> {};
class HQ : public WindowKind<HQ> {};
class LevelUp : public WindowKind<LevelUp> {};
class RateUs : public WindowKind<RateUs> {};
// A kind with the same last name in another namespace would differ from this one in code, but not
// in data: WindowTypeNamed() gives whichever was entered first, and that order is not fixed. Short
// names therefore have to stay unique.
class Settings : public WindowKind<Settings> {};
class UserReportWindowType : public WindowKind<UserReportWindowType> {};
class LegalConsent : public WindowKind<LegalConsent> {};
class TermsOfUse : public WindowKind<TermsOfUse> {};
class SportLaneQuest : public WindowKind<SportLaneQuest> {};
class SportsmanTraining : public WindowKind<SportsmanTraining> {};
class IdleTrainerWindowType : public WindowKind<IdleTrainerWindowType> {};
class TrainerInfoWindowType : public WindowKind<TrainerInfoWindowType> {};
class StorageWt : public WindowKind<StorageWt> {};
class JuiceBarShopWindowType : public WindowKind<JuiceBarShopWindowType> {};
class LootboxOpeningWindowType : public WindowKind<LootboxOpeningWindowType> {};
class DailyQuests : public WindowKind<DailyQuests> {};
class SportAgencyLocked : public WindowKind<SportAgencyLocked> {};
class CareeristWindowType : public WindowKind<CareeristWindowType> {};
class EventMapWindowType : public WindowKind<EventMapWindowType> {};
class MiniGameResultWindowType : public WindowKind<MiniGameResultWindowType> {};
// The inline static member behind each kind is one object in the whole program, so the kind is
// entered once, however many files include this header.
class ProteinBankOfferWindow : public WindowKind<ProteinBankOfferWindow> {};

// These have no window; old data may still name them.
class ChristmasGift : public WindowlessKind<ChristmasGift> {};
class ChristmasGiftsLocked : public WindowlessKind<ChristmasGiftsLocked> {};
class ChristmasGiftsWarning : public WindowlessKind<ChristmasGiftsWarning> {};
class ChristmasMerryChristmas : public WindowlessKind<ChristmasMerryChristmas> {};
class ChristmasTutorial : public WindowlessKind<ChristmasTutorial> {};
// Still a kind with a key of its own: Santa() converts to true and differs from NoWindow(). It is
// just not entered in the list, so WindowTypeNamed("Santa") gives a WindowType without a kind.
class Santa : public WindowlessKind<Santa> {};
class GymUnlock : public WindowlessKind<GymUnlock> {};
class HUDWt : public WindowlessKind<HUDWt> {};
// Not mistaken for DailyQuests when data is read, because whole short names are compared.
class OldDailyQuests : public WindowlessKind<OldDailyQuests> {};
class Promo : public WindowlessKind<Promo> {};
class ShopUltimate : public WindowlessKind<ShopUltimate> {};
class ShopWindowType : public WindowlessKind<ShopWindowType> {};
class SportShop : public WindowlessKind<SportShop> {};
class SportTimeQuest : public WindowlessKind<SportTimeQuest> {};
class Tooltip : public WindowlessKind<Tooltip> {};
// To give such a kind a window, change its base to WindowKind as well; otherwise templates cannot
// name it.
class TutorialMsgModal : public WindowlessKind<TutorialMsgModal> {};

}
