/*
 * Carries out the cheats and readings of the testers' panel. OnWake fills the lists of resources
 * and languages, whose indices ChosenResource and ChooseLanguage later turn back into a type and a
 * language. Presses arrive through the Operations of the class, read the bound properties and act
 * on the injected services, on Clock or Loc, or by dispatching a signal. Hiding the panel leads to
 * OnDisabled, which restores its height on the screen and the state of the money and delete
 * buttons.
 */
#include "game/app/debug/DbgView.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Screen.h"
#include "engine/records/Enumeration.h"
#include "engine/values/Numbers.h"
#include "game/app/debug/FpsBenchmark.h"
#include "game/core/framework/Debug.h"
#include "game/core/framework/ICoroutineProvider.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/LocalizationDataProviders.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/core/state/IDateTime.h"
#include "game/features/achievements/LogicRankAchievements.h"
#include "game/features/dailyquests/DailyQuestManager.h"
#include "game/features/sport/lanequests/SportLaneQuestLogic.h"
#include "game/features/tutorials/TutorialSignals.h"
#include "game/player/economy/IWallet.h"
#include "game/player/profile/ExpLevel.h"
#include "game/player/profile/IPlayerProfileManager.h"
#include "game/player/storage/IStorage.h"
#include "game/player/storage/StorageDataConfig.h"
#include "game/services/ads/Advertisements.h"
#include "game/shop/proteinbank/LogicProteinBankOffer.h"
#include "game/ui/input/TouchUtils.h"
#include "game/ui/windows/WindowSignals.h"
#include "game/ui/windows/WindowTypes.h"
#include "platform/notifications/UnifiedNotificationsService.h"

namespace Quillfen::Liftora {

namespace {
constexpr int questSteps = 50;
const SpendingInfo asCheat{"Cheat", "Cheat"};
}

void DbgChoice::Describe(RecordType& record) {
    record.Field("Icon", &DbgChoice::icon);
    record.Field("Text", &DbgChoice::text);
}

void DbgView::OnWake() {
    std::vector<DbgChoice> choices;
    for (const auto& [kind, balance] : StorageDataConfig::Instance().storageBalance.resources)
        choices.push_back({kind.GetIcon(), std::string(kind.Id())});
    // std::exchange leaves choices empty, which the language loop needs: there its size is the
    // index of the next language.
    resources.Set(std::exchange(choices, {}));

    const std::vector<Loc::LocalizationLanguageItem>& known = Loc::Instance().AllSupportedLanguages();
    for (const Loc::LocalizationLanguageItem& each : known) {
        // The index is taken before the push, so it is that of the entry about to be added. It is
        // set before Listen, so that this first value is not taken for a choice, which would
        // reload the gym.
        if (each.localizationId == Loc::Instance().CurrentLanguageInfo().localizationId)
            language.Set(static_cast<int>(choices.size()));
        choices.push_back({"language/" + each.iconId, each.localizedName});
    }
    languages.Set(std::move(choices));
    language.Listen(this, &DbgView::ChooseLanguage);
}

// Without this a first press on delete would still count when the panel is opened again. Only y
// goes back, as dragging leaves x alone.
void DbgView::OnDisabled() {
    deleteSaveTried.Set(false);
    canAddMoney.Set(true);
    Rectangle& place = *GetObject().GetRectangle();
    place.SetPosition({place.Position().x, 0});
}

void DbgView::OnDragBegin(PointerData&) { dragStartPosition_ = GetObject().GetRectangle()->Position().y; }

void DbgView::OnDrag(PointerData& pointer) {
    Rectangle& place = *GetObject().GetRectangle();
    const Viewer* const viewer = Canvas::Of(GetObject())->SeenBy();
    // Both points are converted into the parent's space, in which the position is measured too. If
    // either cannot be found, the panel stays where it is.
    const auto from = place.Parent()->PointUnder(pointer.pressPosition, viewer);
    const auto to = place.Parent()->PointUnder(pointer.position, viewer);
    if (!from || !to) return;
    const float lowest = dragLimitMargin() - place.Size().y;
    // y runs from 0, the panel's usual place, down to lowest: a height of 600 and a margin of 50
    // give -550. The panel has to be at least as tall as the margin, since std::clamp needs a
    // lower bound that is not above the upper one.
    place.SetPosition({place.Position().x, std::clamp(dragStartPosition_ + to->y - from->y, lowest, 0.0f)});
}

// ------------------------------------------------------------------------------------------- the player and his things

void DbgView::AddMoney() {
    // One field that is no whole number stops all three currencies, while zero or less in a field
    // skips just that one.
    const auto newCoins = ParseWhole(coins()), newGems = ParseWhole(gems()), newTickets = ParseWhole(tickets());
    if (!newCoins || !newGems || !newTickets) return;
    for (const Currency& money :
         {Currency(Coins(int(*newCoins))), Currency(RavUrora(int(*newGems))), Currency(SkipIts(int(*newTickets)))})
        if (money.amount > 0) wallet->Add(money);
    canAddMoney.Set(false);
    CallAfter(this, 1, [this] { canAddMoney.Set(true); });
}

void DbgView::ClearMoney() {
    using enum CurrencyType;
    for (const CurrencyType kind : {Coins, RavUrora, Platinum, SkipIts})
        wallet->Spend({kind, wallet->GetAmountOf(kind)});
}

void DbgView::GainLevel() {
    // With a threshold of 1000 and 940 points, 60 are added, just enough to reach it. A threshold
    // of 0 or less adds nothing.
    const int next = playerProfile->ExpLevels().GetCurrentExpThreshold(playerProfile->Experience());
    if (next > 0) playerProfile->AddExperience(next - playerProfile->Experience());
}

CommodityType DbgView::ChosenResource() const {
    return CommodityType::AsStorableType(resources[static_cast<size_t>(resource())].text);
}

void DbgView::AddResource() { storage->AddCommodities(ChosenResource(), 1, /*force=*/true, asCheat); }

void DbgView::RemoveResource() { storage->SpendCommodities(ChosenResource(), asCheat, 1, /*force=*/true); }

void DbgView::DeleteSave() {
    // The first press sets the flag, and OnDisabled clears it. removeFromServer is read at the
    // second press, so it can still be changed in between.
    if (deleteSaveTried()) return resetAccount->Dispatch(removeFromServer());
    deleteSaveTried.Set(true);
}

// ---------------------------------------------------------------------------------------------------- time and quests

void DbgView::ChangeSpeed(float by) {
    Clock& clock = Clock::Current();
    // From a scale of 1 one press of SlowDown gives 0, and further presses leave it there.
    clock.SetScale(std::max(clock.Scale() + by, 0.0f));
    Debug::Log("{0}{1}", by > 0 ? "+" : "-", clock.Scale());
}

void DbgView::StartNewDay() { newDayStarted->Dispatch(1); }

void DbgView::AdvanceDailyQuests(int count) {
    for (const Handle<DailyQuest>& quest : dailyQuestManager->Quests())
        if (count > 0 && quest && !quest->IsBackPack() && !quest->Completed()) {
            // The count falls only for a quest that is advanced; empty handles, backpack quests
            // and completed ones do not use it up.
            quest->CompleteSteps(questSteps);
            --count;
        }
}

/*  Sets the time that is left, also where it was less. Where no time runs, as in the lesson, there is none to set.  */
void DbgView::LeaveLaneQuests(float seconds) {
    const float left = sportLaneQuestLogic->CurrentLaneQuest().CurrentStateTimer().SecondsToFinish();
    // With 300 s left and 60 asked for, the timer is pushed by 240 s; with 20 s left it is pushed
    // by -40 s, which lengthens it to 60.
    if (left > 0) sportLaneQuestLogic->QuestManager().PushTimer(TimeSpan::FromSeconds(left - seconds));
}

void DbgView::FinishFirstLessons() { initialTutorialsFinished->Dispatch(); }

// ------------------------------------------------------------------------------------------------------------ services

std::string DbgView::Describe() const {
    const auto& videos = Advertisements::Instance()->AdData();
    return Format("Dpi: {0}, koef: {1:F4}. Time scale {2}. Videos: {3}, new quota in {4:F0} s",
                  Screen::Current().Facts().dotsPerInch, TouchHelper::GetDpiCoef(), Clock::Current().Scale(),
                  videos ? videos->videoWatchedCount : 0, videos ? videos->curPeriodTimeLeft : 0);
}

void DbgView::TellPiggyBankState() { Debug::Log("PiggyBankOffer state: {0}", NameOf(proteinBankOffer->State())); }

void DbgView::TellPiggyBankId() {
    const std::string id = proteinBankOffer->TemplateId();
    if (id.empty()) return Debug::Log("PiggyBankOffer ID is empty at this moment");
    Debug::Log("PiggyBankOffer ID: {0}", id);
}

void DbgView::ShowPromo() { Debug::Log("NOT sending request for instance ID, deprecated"); }

void DbgView::ShowRateUs() { windowRequest->Dispatch(WindowTypes::RateUs()); }

void DbgView::SyncAchievements() { rankAchievements->SyncAllAchievements(); }

/*  Time enough to hide the window.  */
void DbgView::SendTestNotification() {
    constexpr double seconds = 5;
    binder->Get<INotificationsServiceManager>().ScheduleLocalNotification(
        dateTime->UtcNow() + TimeSpan::FromSeconds(seconds),
        {.title = "Test notification", .message = "Lorem ipsum dolor sit amet"});
    Debug::Log("Test notification sent");
}

void DbgView::StartBenchmark() {
    Hide();
    // The coroutine is given to the provider and not to the panel, which Hide has just switched
    // off.
    coroutiner->StartCoroutine(binder->Get<FpsBenchmark>().Run());
}

void DbgView::ChooseLanguage() {
    // The index fits because OnWake filled the list in the order of AllSupportedLanguages.
    const Loc::LocalizationLanguageItem& chosen =
        Loc::Instance().AllSupportedLanguages()[static_cast<size_t>(language())];
    Loc::Instance().SetLanguage(chosen.localizationId,
                                *binder->New<ILocalizationDataProvider>(DataTablesLocalizationDataProvider::Name));
    // The reload comes after SetLanguage, so that the gym comes back with the new texts.
    reloadGym->Dispatch();
}

}
