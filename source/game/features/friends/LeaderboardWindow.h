/*  The leaderboard in pages of twenty places, of everybody or of the player's friends,
    with his own place at the foot.  */
#pragma once

#include "game/features/friends/Leaderboards.h"
#include "game/services/network/Player.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

class AvatarLoader;
class ISocialManager;
class IUserLegal;
namespace Signals {
class SwitchToAnotherGym;
}

/* One place on the board. RowOf makes new rows for each answer, so unlike the rows of the friends
   list they are not kept from one list to the next. */
class LeaderboardRecordViewModel : public Object {
public:
    /*  Shows the record at once, and its picture when that has arrived.  */
    Task<> Show(LeaderboardRecord record, bool isPlayer);

    /* Open to the window, which counts from it to find the page around the player. */
    Property<int> playerPlace{this, "PlayerPlace"};

private:
    void SwitchToOwnersGym();

    Inject<AvatarLoader> avatarLoader{this};
    Inject<Signals::SwitchToAnotherGym> switchToAnotherGym{this};
    Property<std::string> playerName{this, "PlayerName"}, avatar{this, "Avatar"};
    Property<int> playerScore{this, "PlayerScore"};
    Property<bool> isMe{this, "IsMe"};
    Operation switchToOwnersGym_{this, "SwitchToOwnersGym", &LeaderboardRecordViewModel::SwitchToOwnersGym};
    /* Set at the start of Show, before the wait for the picture, so that a visit does not depend
       on the picture. */
    Player player_;
};

/* What to ask for, and where the list is to stand when the answer has come. */
struct LeaderboardPage {
    /* The position runs against the order of the rows: 1 is the first row and 0 the last. */
    static constexpr float listTop = 1, listBottom = 0;

    /* Places count from 1. Zero or less may be asked for, and UpdateLeaderboard then shows 1 as
       the first place. */
    int firstPlace = 0;
    bool friendsOnly = false;
    std::optional<float> scrollPosition = listTop; /* once it has come; none: at the player's row */
};

struct LeaderboardWindowOptions : IWindowOptions {
    LeaderboardPage page;
};

/* Two sets of values must be kept apart here. asked_ is the page requested last, while firstPlace
   and isFriendsOnly describe the page received last; they can differ while a page is on its way
   and after a failure. Turning the page counts from the received one, and ReloadThis repeats the
   requested one. */
class LeaderboardWindowViewModel : public WindowViewModel {
public:
    /*  Does nothing while a page is on its way.  */
    void Load(LeaderboardPage page);
    const LeaderboardPage& AskedPage() const { return asked_; }

private:
    using Self = LeaderboardWindowViewModel;
    using Row = Shared<LeaderboardRecordViewModel>;
    /* Both the step from page to page and the most rows that UpdateLeaderboard takes from an
       answer. */
    static constexpr int pageSize = 20;

    void OnStart() override;
    void UpdateLeaderboard(const std::optional<LeaderboardData>& data);
    Row RowOf(const LeaderboardRecord& record, bool isMe);

    void LoadNext20();
    void LoadPrev20();
    /* No scroll position is given here or in the two methods below, so the default applies and the
       new list starts at its top. */
    void SwitchToFriends() { Load({1, /*friendsOnly=*/true}); }
    void SwitchToEveryone() { Load({1, /*friendsOnly=*/false}); }
    void LoadTopOfSelected() { Load({1, isFriendsOnly()}); }
    void LoadAroundPlayer();
    void ReloadThis() { Load(asked_); }
    Task<> ConnectedToFacebook();

    bool HasMoreRecordsUp() const { return firstPlace() > 1; }
    /* While a page is loading, this and MaySwitchToGlobal are both false; otherwise exactly one of
       them is true. */
    bool MaySwitchToFriends() const { return !isLoading() && !isFriendsOnly(); }
    bool MaySwitchToGlobal() const { return !isLoading() && isFriendsOnly(); }
    /* From 41 it goes back to 21. From 15 it stops at 1 instead of reaching -5. */
    int PreviousFirst() const { return std::max(1, firstPlace() - pageSize); }
    /* Counts from the corrected first place, so the page keeps its full length: before 15 come
       places 1 to 20, which overlap the page in view. */
    int PreviousLast() const { return PreviousFirst() + pageSize - 1; }
    int NextFirst() const { return firstPlace() + pageSize; }
    /* A full page is assumed: after a page that starts at 21, the next is given as 41 to 60, even
       if the board ends sooner. */
    int NextLast() const { return NextFirst() + pageSize - 1; }

    Inject<Context> binder{this};
    Inject<Leaderboards> leaderboards{this};
    Inject<ISocialManager> socialManager{this};
    Inject<IUserLegal> userLegal{this};
    Inject<Signals::LeaderboardUpdatedSignal> leaderboardUpdated{this};

    Property<bool> errorHappened{this, "ErrorHappened"}, isLoading{this, "IsLoading"};
    /* Load clears it, and the next answer with data sets it again. A failed answer leaves it
       cleared, so that errorHappened alone tells what went wrong. */
    Property<bool> isNotConnectedToSocialNetwork{this, "IsNotConnectedToSocialNetwork"};
    Property<bool> canConnect{this, "CanConnect"}, isFriendsOnly{this, "IsFriendsOnly"};
    Property<bool> hasMoreRecordsDown{this, "HasMoreRecordsDown"};
    Property<int> firstPlace{this, "FirstPlace"};
    Property<float> scrollPosition{this, "ScrollPosition", LeaderboardPage::listTop};
    /* Filled in OnStart with a default record, so that it can be read before the first answer. */
    Property<Row> myRecord{this, "MyRecord"};
    ListProperty<Row> allRecords{this, "AllRecords"};
    /* The properties named after the method are those that it reads. If a method comes to read
       another one, that has to be added here too, or the window may go on showing an old value. */
    Computed<bool> hasMoreRecordsUp{this, "HasMoreRecordsUp", &Self::HasMoreRecordsUp, firstPlace};
    Computed<bool> maySwitchToFriends{this, "MaySwitchToFriends", &Self::MaySwitchToFriends, isLoading, isFriendsOnly};
    Computed<bool> maySwitchToGlobal{this, "MaySwitchToGlobal", &Self::MaySwitchToGlobal, isLoading, isFriendsOnly};
    Computed<int> previousFirst{this, "PreviousBatchFirstPlace", &Self::PreviousFirst, firstPlace};
    Computed<int> previousLast{this, "PreviousBatchLastPlace", &Self::PreviousLast, firstPlace};
    Computed<int> nextFirst{this, "NextBatchFirstPlace", &Self::NextFirst, firstPlace};
    Computed<int> nextLast{this, "NextBatchLastPlace", &Self::NextLast, firstPlace};

    Operation loadNext20_{this, "LoadNext20", &Self::LoadNext20};
    Operation loadPrev20_{this, "LoadPrev20", &Self::LoadPrev20};
    Operation switchToFriends_{this, "SwitchToFriends", &Self::SwitchToFriends};
    Operation switchToEveryone_{this, "SwitchToEveryone", &Self::SwitchToEveryone};
    Operation loadTopOfSelected_{this, "LoadTopOfSelected", &Self::LoadTopOfSelected};
    Operation loadAroundPlayer_{this, "LoadAroundPlayer", &Self::LoadAroundPlayer};
    Operation reloadThis_{this, "ReloadThis", &Self::ReloadThis};
    Operation connectedToFacebook_{this, "ConnectedToFacebook", &Self::ConnectedToFacebook};

    LeaderboardPage asked_;
};

class LeaderboardWindow : public WindowOf<LeaderboardWindowViewModel, LeaderboardWindowOptions>, public IReopenable {
    WindowType GetWindowType() const override { return WindowTypes::Leaderboard(); }
    std::shared_ptr<const IWindowOptions> OptionsNow() const override;
    void ParseOptions(const LeaderboardWindowOptions& options) override { viewModel->Load(options.page); }
};

}
