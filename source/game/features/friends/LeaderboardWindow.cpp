/*
 * Shows a leaderboard one page at a time. Each button that turns or changes the page works out
 * what to ask for and passes it to Load, which notes it in asked_ and sends the request. The
 * answer comes by signal to UpdateLeaderboard, which replaces the rows, the player's own record
 * and the state of the paging together. After a failure the old page stays in view, and asked_ can
 * be requested again.
 */
#include "game/features/friends/LeaderboardWindow.h"

#include "game/core/localization/Loc.h"
#include "game/core/state/ApplicationSignals.h"
#include "game/services/legal/IUserLegal.h"
#include "game/services/social/AvatarLoader.h"
#include "game/services/social/ISocialManager.h"
#include "game/ui/widgets/Icons.h"

namespace Quillfen::Liftora {

namespace {
constexpr int lastPlace = 1'000'000'000; // so that no sum of places overflows
}

Task<> LeaderboardRecordViewModel::Show(LeaderboardRecord record, bool isPlayer) {
    player_ = Player::From(record);
    // His own record reads "You" if nothing of the name is left after cleaning. Other players keep
    // whatever name Player::From has given them.
    playerName.Set(isPlayer && CleanName(record.name).empty() ? Loc::Get("Leaderboard.You") : player_.name);
    playerPlace.Set(std::clamp(record.index, 0, lastPlace));
    playerScore.Set(record.score);
    isMe.Set(isPlayer);
    // Stands in the row until the picture has come, and stays if the answer is empty.
    avatar.Set(Icons::General::DefaultAvatar);
    const std::string picture = co_await avatarLoader->RefreshAvatarFor(player_);
    if (!picture.empty()) avatar.Set(picture);
}

void LeaderboardRecordViewModel::SwitchToOwnersGym() {
    // Sends a copy, so that the receiver can keep the player after this row is gone.
    switchToAnotherGym->Dispatch(std::make_shared<Player>(player_));
}

// ----------------------------------------------------------------------------------------------------------- the pages

void LeaderboardWindowViewModel::OnStart() {
    leaderboardUpdated->AddListener(this, &Self::UpdateLeaderboard);
    canConnect.Set(static_cast<bool>(socialManager->Get(SocialNetworkType::Facebook)));
    // Gives LoadAroundPlayer a row to read even if no answer has come yet.
    myRecord.Set(RowOf(LeaderboardRecord::Default(), /*isMe=*/true));
}

void LeaderboardWindowViewModel::Load(LeaderboardPage page) {
    if (isLoading()) return;
    // Noted only after the check above, so that a refused call does not change which page the
    // coming answer belongs to.
    asked_ = page;
    isLoading.Set(true);
    isNotConnectedToSocialNetwork.Set(false);
    leaderboards->RequestLeaderboard(page.firstPlace, page.friendsOnly, "fitpoints").Detach();
}

void LeaderboardWindowViewModel::LoadNext20() {
    if (hasMoreRecordsDown()) Load({NextFirst(), isFriendsOnly()});
}

void LeaderboardWindowViewModel::LoadPrev20() {
    // Opens the earlier page at its bottom, next to the place where the reader has left off.
    if (HasMoreRecordsUp()) Load({PreviousFirst(), isFriendsOnly(), LeaderboardPage::listBottom});
}

void LeaderboardWindowViewModel::LoadAroundPlayer() {
    // Puts his place in the middle: place 57 asks from 47 on. Place 5 asks from -5, which
    // UpdateLeaderboard takes as 1.
    Load({myRecord()->playerPlace() - pageSize / 2, isFriendsOnly(), /*scrollPosition=*/std::nullopt});
}

void LeaderboardWindowViewModel::UpdateLeaderboard(const std::optional<LeaderboardData>& data) {
    isLoading.Set(false);
    errorHappened.Set(!data);
    if (!data) return;

    std::vector<Row> rows;
    float ownRow = 0;
    for (const std::optional<LeaderboardRecord>& record : data->records) {
        if (!record || std::ssize(rows) >= pageSize) continue;
        const bool isMe = data->myRecord && data->myRecord->profileId == record->profileId;
        if (isMe) ownRow = static_cast<float>(rows.size());
        rows.push_back(RowOf(*record, isMe));
    }
    // At least 1, so that a list of one row or none does not divide by zero. With 20 rows and his
    // at index 5, the position is 1 - 5/19, about 0.74; if he is not among them, ownRow stays 0
    // and the list starts at the top.
    const float lastRow = std::max(1.0f, static_cast<float>(rows.size()) - 1);
    allRecords.Set(std::move(rows));
    myRecord.Set(RowOf(data->myRecord.value_or(LeaderboardRecord::Default()), /*isMe=*/true));
    firstPlace.Set(std::max(1, data->firstIndex)); // whatever lies before the first place is the top
    hasMoreRecordsDown.Set(data->hasMoreRecords);
    isFriendsOnly.Set(data->isFriendsOnly);
    isNotConnectedToSocialNetwork.Set(data->notConnectedToLeaderboard);
    scrollPosition.Set(asked_.scrollPosition.value_or(1 - ownRow / lastRow)); // in sight, however few rows are
}

LeaderboardWindowViewModel::Row LeaderboardWindowViewModel::RowOf(const LeaderboardRecord& record, bool isMe) {
    const Row row = binder->Create<LeaderboardRecordViewModel>();
    row->Show(record, isMe).Detach();
    return row;
}

Task<> LeaderboardWindowViewModel::ConnectedToFacebook() {
    const Handle<SocialNetwork> network = socialManager->Get(SocialNetworkType::Facebook);
    if (!network) co_return;
    co_await network->ConnectPlayer(&*userLegal);
    if (network->IsSynced()) ReloadThis();
}

std::shared_ptr<const IWindowOptions> LeaderboardWindow::OptionsNow() const {
    const auto options = std::make_shared<LeaderboardWindowOptions>();
    // The page asked for last, not the one in view, so a page that failed or is still on its way
    // is the one to be reopened.
    options->page = viewModel->AskedPage();
    return options;
}

}
