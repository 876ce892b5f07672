/*  The carousel of offers: it shows one at a time, of the special offers that were asked for and of the shufflable
    ones. Arrows and a row of thumbnails turn the pages.  */
#pragma once

#include "engine/interface/widgets/Button.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/interface/widgets/Text.h"
#include "game/shop/offers/IOffersProvider.h"
#include "game/shop/offers/IShufflableOffer.h"
#include "game/ui/windows/WayBack.h"
#include "game/ui/windows/Window.h"
#include "game/ui/windows/WindowTypes.h"

namespace Quillfen::Liftora {

namespace Signals {
class ChangeHudVisibilitySignal;
}

class OfferThumbnailView : public Component {
public:
    void Show(std::string picture) { icon()->SetIcon(std::move(picture)); }
    void SetSelected(bool isSelected) { selectedState()->SetActive(isSelected); }

    Event<> clicked;

private:
    void OnThumbnailClick() { clicked(); }

    Setting<Handle<SceneObject>> selectedState{this, "SelectedState"};
    Setting<Handle<Icon>> icon{this, "Icon"};
    Operation onThumbnailClick_{this, "OnThumbnailClick", &OfferThumbnailView::OnThumbnailClick};
};

/*  Sees to it that two starts of the program in a row do not greet the player with the same offer.  */
class OfferRotation : public Object {
public:
    /*  The offer to show in place of the one that was asked for. Only the first call of a run may give another.  */
    Handle<SpecialOffer> TrySwapInitialOffers(Handle<SpecialOffer> asked,
                                              const std::vector<Handle<SpecialOffer>>& queued);

private:
    bool initialOfferShown_ = false;
};

class SpecialOffersViewModel : public WindowViewModel {
public:
    void ShowOffers(const std::vector<OfferType>& offers, OfferType clickedOffer);
    /*  The template that presents such offers; null for an unknown one. This is also
        asked of the window's template.  */
    SceneObject* ChooseViewModelFor(const std::string& viewId) const;
    /*  The kind of the one that is shown.  */
    OfferType ShownOffer() const;

private:
    void OnWake() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    void MoveToFront(OfferType clickedOffer, const std::vector<Handle<SpecialOffer>>& specials);
    void OnShufflableListUpdated();
    void PrepareThumbnails();
    void MarkCurrent();
    void ShowPage(size_t place);
    SceneObject& MakePage(IOffer& offer);
    void CloseOffer();
    std::string TimerText() const;

    void TurnTo(size_t place);
    void OnCloseOffersButtonClicked() { ReadyToClose(); }
    void OnNextOfferButtonClicked() { TurnTo((current_ + 1) % offersQueue_.size()); }
    void OnPreviousOfferButtonClicked() { TurnTo((current_ + offersQueue_.size() - 1) % offersQueue_.size()); }

    Inject<IOffersProvider> specialOffers{this};
    Inject<IShufflableOfferListProvider> shufflableOfferList{this};
    Inject<OfferRotation> rotation{this};
    Inject<Signals::ShufflableListChangedSignal> shufflableListChanged{this};
    Inject<Signals::OffersWindowClosed> offersWindowClosed{this};
    Inject<Signals::ChangeHudVisibilitySignal> changeHudVisibility{this};

    Setting<Handle<SceneObject>> genericOffer{this, "genericOffer"};
    Setting<std::vector<Handle<SceneObject>>> customOffers{this, "customOffers"};
    Setting<Handle<SceneObject>> indicator{this, "indicator"};
    Setting<Handle<SceneObject>> indicators{this, "indicators"};
    Setting<std::string> activeIndicator{this, "activeIndicator"};
    Setting<std::string> inactiveIndicator{this, "inactiveIndicator"};
    Setting<Handle<SceneObject>> thumbnail{this, "thumbnail"};
    Setting<Handle<SceneObject>> thumbnails{this, "thumbnails"};
    Setting<Handle<Text>> timerText{this, "timerText"};
    Setting<Handle<SceneObject>> timerPlaceholder{this, "timerPlaceholder"};

    Property<bool> hasSeveral{this, "HasSeveral"};
    Operation next_{this, "OnNextOfferButtonClicked", &SpecialOffersViewModel::OnNextOfferButtonClicked};
    Operation previous_{this, "OnPreviousOfferButtonClicked", &SpecialOffersViewModel::OnPreviousOfferButtonClicked};
    Operation close_{this, "OnCloseOffersButtonClicked", &SpecialOffersViewModel::OnCloseOffersButtonClicked};

    std::vector<Handle<IOffer>> offersQueue_;
    size_t current_ = 0;
    Handle<SceneObject> page_;
};

class SpecialOffersWindow : public WindowOf<SpecialOffersViewModel, SpecialOffersWindowOptions>,
                            public IReopenable,
                            public IDetour {
public:
    WindowType GetWindowType() const override { return WindowTypes::SpecialOffersWt(); }
    std::optional<Ease> TweenType() const override { return Ease::None; }
    bool IsUniqueWindow() const override { return true; }
    void OnBackgroundClick() override {}
    void OnCancelPressed() override { Hide(); }
    std::shared_ptr<const IWindowOptions> OptionsNow() const override {
        return std::make_shared<SpecialOffersWindowOptions>(Options()->offers, viewModel->ShownOffer());
    }

private:
    void ParseOptions(const SpecialOffersWindowOptions& options) override {
        viewModel->ShowOffers(options.offers, options.clickedOffer);
    }
};

class OfferViews : public Object, public IOfferViews {
public:
    bool Has(const std::string& viewId) const override;
};

}
