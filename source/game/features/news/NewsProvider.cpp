/*
 * Holds the mailbox's letters and decides what the save remembers of them. Deserialize has to run
 * before OnGameStarted: it turns saved personal letters into entries again and puts the bare marks
 * into loadedNews_. OnGameStarted then makes the shipped and public letters anew, and Restore
 * hands each its mark. Marks left over belong to letters that are not there now, and Serialize
 * writes them back after the entries.
 */
#include "game/features/news/NewsProvider.h"

#include "engine/files/Settings.h"
#include "game/core/config/DataTables.h"
#include "game/core/framework/Debug.h"
#include "game/core/state/IDateTime.h"
#include "game/features/news/NewsSignals.h"

namespace Quillfen::Liftora {

INewsProvider::Entries NewsProvider::GetNews() const {
    Entries news(entries_.begin(), entries_.end());
    // Letters that first appear at the same start share one date; a stable sort keeps them in the
    // order in which they were added.
    std::ranges::stable_sort(news, std::greater(), &NewsEntry::date);
    return news;
}

int NewsProvider::UnacquiredCount() const {
    return static_cast<int>(std::ranges::count(entries_, false, &NewsEntry::isAcquired));
}

NewsEntry& NewsProvider::Add(PublicNewsConfig letter, DateTime date) {
    // A shipped letter with rewards of 50 and 0 keeps one gift, and one with neither has an empty
    // list, which the window shows as no reward.
    std::erase_if(letter.currenciesReward, [](const Currency& gift) { return gift.amount <= 0; });
    // The reference is to the entry behind the pointer, so it stays good when the vector grows.
    return *entries_.emplace_back(std::make_shared<NewsEntry>(NewsEntry{std::move(letter), date}));
}

void NewsProvider::Register(const PublicNewsConfig& personalMessage) {
    // Only personal letters are compared, so a public one with the same id does not keep this one
    // out.
    const auto isSame = [&](const auto& entry) { return entry->fullSerialization && entry->id == personalMessage.id; };
    if (std::ranges::any_of(entries_, isSame)) return;
    Add(personalMessage, dateTime->UtcNow()).fullSerialization = true;
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    newsUpdated->Dispatch();
}

bool NewsProvider::WasCollected(const std::string& id) const {
    // Until OnGameStarted has sorted the marks, those of uncollected letters are in this list too,
    // so the answer holds only after it.
    return std::ranges::count(loadedNews_, id, &NewsEntrySaveModel::id) > 0;
}

bool NewsProvider::MarkAsAcquired(const NewsEntry& entry) {
    // Found by address and not by id: an entry that this provider does not hold is refused. The
    // exchange sets the mark and tells the former one, so a second call returns false.
    const auto own = std::ranges::find(entries_, &entry, &std::shared_ptr<NewsEntry>::get);
    if (own == entries_.end() || std::exchange((*own)->isAcquired, true)) return false;
    ScheduleSave(ScheduledSaveType::SaveOnThisFrame);
    newsUpdated->Dispatch();
    return true;
}

void NewsProvider::OnGameStarted(const GameStartedData&) {
    const DateTime now = dateTime->UtcNow(); // for all of them: the later of two would stand before the first
    for (const LocalNewsConfig& local : SettingsOf<LocalNewsData>().news) {
        NewsEntry& entry =
            Add({local.id, local.message, local.showOnStartup, {Coins(local.coinsReward), RavUrora(local.bucksReward)}},
                now);
        entry.picture = local.picture;
        Restore(entry);
    }
    for (const PublicNewsConfig& config : DataTables::Instance().publicNews) Restore(Add(config, now));
    // A letter that is missing this once, because the configuration has not come, must not pay again when it is back;
    // nor must a personal one that the server could not delete, and delivers again. The newest stand first.
    constexpr size_t mostRemembered = 100;
    std::erase_if(loadedNews_, [](const NewsEntrySaveModel& saved) { return !saved.isAcquired; });
    // With 130 marks left, the last 30 are forgotten.
    if (loadedNews_.size() > mostRemembered) loadedNews_.resize(mostRemembered);
}

void NewsProvider::Restore(NewsEntry& entry) {
    const auto saved = std::ranges::find(loadedNews_, entry.id, &NewsEntrySaveModel::id);
    if (saved == loadedNews_.end()) return;
    entry.date = saved->date;
    entry.isAcquired = saved->isAcquired;
    // A mark is used up by its letter; otherwise it would be saved twice, and WasCollected would
    // report a letter that is still in the mailbox.
    loadedNews_.erase(saved);
}

NewsSaveModel NewsProvider::Serialize() {
    NewsSaveModel save;
    for (const std::shared_ptr<const NewsEntry>& entry : GetNews()) {
        NewsEntrySaveModel& saved =
            save.news.emplace_back(NewsEntrySaveModel{.id = entry->id,
                                                      .date = entry->date,
                                                      .isAcquired = entry->isAcquired,
                                                      .fullSerialization = entry->fullSerialization,
                                                      .showOnstartup = entry->showOnStartup});
        // The missing text is also how Deserialize tells a bare mark from a whole letter.
        if (!entry->fullSerialization) continue;
        saved.message = entry->message;
        saved.currenciesReward = entry->currenciesReward;
    }
    save.news.insert(save.news.end(), loadedNews_.begin(), loadedNews_.end());
    return save;
}

bool NewsProvider::Deserialize(NewsSaveModel save) {
    const TimeSpan storeTime = TimeSpan::FromMinutes(100);
    for (NewsEntrySaveModel& saved : save.news) {
        const bool holdsGift = !saved.isAcquired && !saved.currenciesReward.empty();
        if (!saved.fullSerialization && saved.message.empty()) {
            Debug::Log("adding to loaded news: {0}", saved.id);
            // No entry is made yet: the words come from the settings or the configuration when the
            // game starts.
            loadedNews_.push_back(std::move(saved));
        } else if (saved.date + storeTime > dateTime->UtcNow() || holdsGift) {
            // A collected letter of 10:00 comes back whole at 11:39, but at 11:41 only as a mark.
            // With its gift still waiting it comes back at either time, and unread without a gift
            // it is dropped at 11:41.
            Debug::Log("adding to server news: {0}", saved.id);
            NewsEntry& entry = Add({saved.id, saved.message, saved.showOnstartup, saved.currenciesReward}, saved.date);
            entry.isAcquired = saved.isAcquired;
            entry.fullSerialization = true;
        } else if (saved.isAcquired) {
            // Without text and full serialization, this goes through the first branch at later
            // loads and so stays a mark.
            loadedNews_.push_back({.id = saved.id, .date = saved.date, .isAcquired = true});
        }
    }
    return true;
}

}
