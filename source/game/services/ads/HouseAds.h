/*  The ad service of a build that has no outside one. In place of a video it shows a card of the game's own over the
    whole screen: a tip and a short countdown. It needs no network and earns nothing.  */
#pragma once

#include "engine/container/Inject.h"
#include "engine/interface/binding/Property.h"
#include "engine/objects/Component.h"
#include "engine/objects/Operation.h"
#include "engine/objects/Setting.h"
#include "game/ui/windows/IBackKeyTaker.h"
#include "platform/ads/IAdsMediation.h"

namespace Quillfen::Liftora {

enum class GameState;
namespace Signals {
class SwitchGameState;
}

class HouseAd : public Component, public IBackKeyTaker {
public:
    Event<bool> ended; /* true if it was watched to its end */

    /*  Shows the next of its tips with each turn.  */
    void Play(AdKind kind, size_t turn);

private:
    Routine CountDown();
    /*  Both buttons do this, so the last moment of "skip" still earns the reward.  */
    void Leave() { ended(isOver()); }
    Rank BackKeyRank() const override { return Rank::WholeScreen; }
    bool OnBackKey() override;

    Setting<int> seconds{this, "seconds"};
    Setting<std::vector<std::string>> tips{this, "tips"};         /* keys of texts */
    Setting<std::vector<std::string>> pictures{this, "pictures"}; /* one for each */

    Property<std::string> tip{this, "Tip"};
    Property<std::string> picture{this, "Picture"};
    Property<int> secondsLeft{this, "SecondsLeft"};
    Property<bool> isOver{this, "IsOver"};
    Property<bool> isRewarded{this, "IsRewarded"};
    Operation skip_{this, "Skip", &HouseAd::Leave};
    Operation collect_{this, "Collect", &HouseAd::Leave};
};

class HouseAds : public Object, public IAdsMediation {
public:
    Task<> Initialize(std::string, std::string) override { co_return; }
    void Load(AdKind kind, const std::string& adUnitId) override;
    bool IsReady(AdKind kind) const override { return !card_ && loadedUnits_.Has(kind); }
    void Show(AdKind kind, const std::string& placement) override;
    std::string CountryCode() const override { return {}; }

    std::optional<bool> GetTcfConsent(int) const override { return std::nullopt; }
    bool HasConsentDialog() const override { return false; }
    Task<std::string> ShowCmpForExistingUser() override { co_return "there is nothing to consent to"; }

private:
    void OnInjected() override;
    void OnGameStateChanged(GameState state);
    void Close(bool wasWatched);

    Inject<Signals::SwitchGameState> switchGameState{this};
    Map<AdKind, std::string> loadedUnits_;
    Handle<HouseAd> card_;
    AdKind shownKind_ = AdKind::Interstitial;
    std::optional<size_t> turn_; /* drawn at the first, or every start would begin with the same tip */
};

}
