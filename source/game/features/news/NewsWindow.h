/*  The mailbox's window: a list of letters, one of which lies open with its gift.  */
#pragma once

#include "game/features/news/INewsProvider.h"
#include "game/player/economy/view/ItemPriceViewModel.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

/* Divides the mailbox's window between a view model for the whole and one for each letter. The
   first creates the letters through the context, keeps them in a list and holds the open one
   apart. A letter has to be filled by Show before its operations run, since they read its entry. */
class IRewarder;

class NewsViewModel : public Object {
public:
    void Show(std::shared_ptr<const NewsEntry> entry, const std::string& defaultIcon);

private:
    /*  Marks the letter as read, and pays its gifts if it has not been.  */
    void GetReward();

    Inject<INewsProvider> newsProvider{this};
    Inject<IRewarder> rewarder{this};
    Property<std::string> message{this, "Message"}, newsImage{this, "NewsImage"};
    Property<bool> hasCurrencyReward{this, "HasCurrencyReward"}, isAcquired{this, "IsAcquired"};
    Property<Shared<ItemPriceViewModel>> currenciesRewards{this, "CurrenciesRewards"};
    Operation getReward_{this, "GetReward", &NewsViewModel::GetReward};
    /* Both operations lead to the same method, so marking a letter as read pays its gifts as well. */
    Operation markAsAcquired_{this, "MarkAsAcquired", &NewsViewModel::GetReward};
    /* The provider's own object and not a copy, because MarkAsAcquired looks it up by address. It
       is null until Show. */
    std::shared_ptr<const NewsEntry> entry_;
};

class NewsWindowViewModel : public WindowViewModel {
    void OnStart() override;
    void LoadNewsContent();

    Inject<Context> binder{this};
    Inject<INewsProvider> newsProvider{this};
    Setting<std::string> defaultIcon{this, "defaultIcon"};

    ListProperty<Shared<NewsViewModel>> allNews{this, "AllNews"};
    /* One of the letters in allNews; not set while there are none. */
    Property<Shared<NewsViewModel>> currentNews{this, "CurrentNews"};
    Property<bool> newsChosen{this, "NewsChosen"};
    /*  Letters are counted from 1.  */
    Property<int> toggleGroupIndex{this, "ToggleGroupIndex"};
    Operation loadNewsContent_{this, "LoadNewsContent", &NewsWindowViewModel::LoadNewsContent};
};

class NewsWindow : public WindowOf<NewsWindowViewModel> {
    WindowType GetWindowType() const override { return WindowTypes::NewsWindowType(); }
};

}
