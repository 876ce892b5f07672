/*  Offers to build a room, see GymUnlockViewData. A second request changes it in place. Whoever has opened it takes the
    payment and closes it.  */
#pragma once

#include "game/gym/rooms/view/GymUnlockViewData.h"
#include "game/player/economy/view/ItemPriceViewModel.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

/*  The picture of each kind of room, as the name of an icon.  */
class UnlockImageProvider : public Object {
public:
    /*  Empty for a room without one.  */
    std::string GetImageFor(RoomType room) const { return images_.Get(room, {}); }
    void SetImageFor(RoomType room, std::string image) { images_.Set(room, std::move(image)); }

private:
    Map<RoomType, std::string> images_;
};

/*  Sits in the scene and names the picture of one kind of room.  */
class LazyImageContrainerHolder : public MediatedView {
    void OnWake() override { imageProvider->SetImageFor(roomType(), container()); }

    Setting<RoomType> roomType{this, "roomType"};
    Setting<std::string> container{this, "container"};
    Inject<UnlockImageProvider> imageProvider{this};
};

class UnlockWindowViewModel : public WindowViewModel {
public:
    Setting<ColorTriad> colors{this, "colors"};

    Property<std::string> title{this, "Title"};
    Property<std::string> messageText{this, "MessageText"};
    Property<std::string> backSprite{this, "BackSprite"};
    Property<Shared<ItemPriceViewModel>> priceOfUnlock{this, "PriceOfUnlock", ItemPriceViewModel::Default()};
    Property<bool> isInWaitingMode{this, "IsInWaitingMode"};
    Computed<std::string> timeLeft{this, "TimeLeft", &UnlockWindowViewModel::TimeLeft}; /* the template polls it */

    // The button.
    Property<bool> unlockTextActive{this, "UnlockTextActive"};
    Property<bool> buttonBucksIconActive{this, "ButtonBucksIconActive"};
    Property<bool> priceTextActive{this, "PriceTextActive"};
    Property<std::string> priceText{this, "PriceText"};
    Property<bool> isBusy{this, "IsBusy"};

    void SetData(const GymUnlockViewData& data, UnlockPressed onUnlockPressed);
    TimeSpan TimeSpanLeft() const;
    Task<> OnUnlockClick();

private:
    void OnEnabled() override { StartRoutine(KeepPriceUpToDate()); }
    Routine KeepPriceUpToDate();
    void ShowPrice();
    std::string TimeLeft() const;

    Operation onUnlockClick_{this, "OnUnlockClick", &UnlockWindowViewModel::OnUnlockClick};
    Inject<IWallet> wallet{this};
    Inject<IStorage> storage{this};
    Inject<IPlayerProfileManager> playerProfile{this};
    Inject<UnlockImageProvider> unlockImageProvider{this};
    std::optional<GymUnlockViewData> data_;
    std::optional<ItemPrice> heldAmounts_; /* as they are shown */
    UnlockPressed onUnlockPressed_;
};

class UnlockWindow : public UpdateableWindow<UnlockWindowViewModel, UnlockWindowOptions>, public IReopenable {
    WindowType GetWindowType() const override { return WindowTypes::Unlock(); }
    std::shared_ptr<const IWindowOptions> OptionsNow() const override { return Options(); }
    bool IsUniqueWindow() const override { return true; }
    void ParseOptions(const UnlockWindowOptions& options) override {
        viewModel->SetData(options.data, options.onUnlockPressed);
    }
    void ParseUpdatedOptions(const UnlockWindowOptions& options) override { ParseOptions(options); }
};

}
