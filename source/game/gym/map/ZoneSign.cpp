/*
 * Puts a sign over a zone while the whole estate is shown. The signal reaches ZoneSignAnchor,
 * which finds the provider of its zone, makes a sign and hands both on through ZoneSign::Show to
 * the view model. From then on the view model asks the provider for its face again and again, and
 * passes taps to it.
 */
#include "game/gym/map/ZoneSign.h"

#include "engine/interface/Rectangle.h"
#include "engine/time/Waits.h"
#include "game/gym/camera/IGameCamera.h"

namespace Quillfen::Liftora {

void ZoneSignViewModel::Show(ZoneInfoProvider& provider, std::string icon, const Vector3& place) {
    provider_ = &provider;
    place_ = place;
    title_.Set(provider.Name());
    icon_.Set(std::move(icon));
    Refresh();
}

Routine ZoneSignViewModel::RefreshEverySecond() {
    for (;;) {
        co_await GameSeconds(1);
        Refresh();
    }
}

void ZoneSignViewModel::Refresh() {
    // The routine can come round before Show has set a provider.
    if (!provider_) return;
    provider_->Refresh();
    template_.Set(provider_->CurrentTemplate());
    // The face is only known after the provider's Refresh, so these flags are set last. A locked
    // zone counts as having no face.
    isLocked_.Set(dynamic_cast<const LockedZone*>(template_().get()) != nullptr);
    hasFace_.Set(!isLocked_() && !template_()->IsEmpty());
}

void ZoneSignViewModel::OnSignClicked() {
    if (!provider_->ShouldMoveCameraManually()) return provider_->OnSignClicked();
    // Holds the provider itself and not this view model, so that it can still be used on arrival.
    const auto onArrived = [provider = provider_](bool) { // the sign has gone by then
        if (provider) provider->OnSignClicked();
    };
    IGameCamera::Instance()->Animate({.position = Vector3(place_.x, 0, place_.z),
                                      .zoom = zoomAtZone_(),
                                      .onComplete = onArrived,
                                      .ignoreOldCallback = true});
}

void ZoneSign::Show(GameZone zone, ZoneInfoProvider& provider, const SceneObject& anchor) {
    zone_ = zone;
    anchor_ = &anchor;
    const Vector3 place = anchor.transform.Position();
    SceneObject& object = GetObject();
    object.Get<OverheadUIIcon>()->SetWorldPositionProvider(Make<FixedWorldPositionProvider>(place));
    object.SetName(Format("Global View [{0}]", NameOf(zone)));
    // The icons are picked by the number of the zone, so their list must follow the order of
    // GameZone: Hq takes entry 3.
    object.Get<ZoneSignViewModel>()->Show(provider, icons()[static_cast<int>(zone)], place);
    if (provider.NeedShortSign()) object.GetRectangle()->SetMember("least", Json::List({shortSignWidth()}));
}

const ZoneShape& ZoneSign::Shape() {
    // Measured at the first call and then kept, so what is built later does not change it. Show
    // must have run before, as it sets the anchor.
    if (!shape_) shape_.emplace(*anchor_->Parent());
    return *shape_;
}

void ZoneSignAnchor::OnStart() { switchGlobalView->AddListener(this, &ZoneSignAnchor::ShowSigns); }

void ZoneSignAnchor::ShowSigns(bool show) {
    // The old sign goes first in either case, so a second signal to show does not leave two.
    sign_.CleanUp();
    ZoneInfoProvider* const provider = GetContext()->Find<ZoneInfoProvider>(gameZone());
    if (!show || !provider) return;
    sign_.Instantiate(signPrefab(), this, /*isPersistent=*/false);
    if (!sign_) return;
    sign_.SetActive(true);
    sign_->Show(gameZone(), *provider, GetObject());
}

}
