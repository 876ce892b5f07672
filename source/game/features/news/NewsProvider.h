/*  Gathers the mailbox's letters from three sources: those that ship with the game, the public ones of the
    configuration, and personal ones. Of the first two the save keeps only whether and since when the player has them; a
    personal one is saved whole, and is gone at the first load a hundred minutes after it came, unless its gift still
    waits for the player.  */
#pragma once

#include "game/core/framework/LogicComponent.h"
#include "game/core/saves/IPersistentOf.h"
#include "game/features/news/INewsProvider.h"
#include "game/features/news/NewsEntry.h"
#include "game/features/news/NewsSaveModel.h"

namespace Quillfen::Liftora {

class IDateTime;
namespace Signals {
class NewsUpdated;
}

class NewsProvider : public LogicComponent, public INewsProvider, public IPersistentOf<NewsSaveModel> {
public:
    Entries GetNews() const override;
    void Register(const PublicNewsConfig& personalMessage) override;
    bool WasCollected(const std::string& id) const override;
    bool MarkAsAcquired(const NewsEntry& entry) override;
    int UnacquiredCount() const override;

    NewsSaveModel Serialize() override;
    bool Deserialize(NewsSaveModel save) override;

private:
    Priority LoadPriority() const override { return Priority::Low; }
    void InitDefaultData() override {}
    Task<> OnPostLoad(TimeSpan, DateTime) override { co_return; }
    void OnGameStarted(const GameStartedData&) override;
    NewsEntry& Add(PublicNewsConfig letter, DateTime date);
    /*  Gives it the date and the mark that the save has for it.  */
    void Restore(NewsEntry& entry);

    Inject<IDateTime> dateTime{this};
    Inject<Signals::NewsUpdated> newsUpdated{this};
    std::vector<std::shared_ptr<NewsEntry>> entries_;
    std::vector<NewsEntrySaveModel> loadedNews_; /* after the start, of collected ones that are gone */
};

}
