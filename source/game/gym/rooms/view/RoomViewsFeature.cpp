/*
 * Makes the room views available to the game: one function registers the presenters, views and
 * toggles by name, another binds the activator for a gym, and the exported Feature carries both.
 */
#include "game/core/framework/Feature.h"
#include "game/gym/rooms/view/RoomView.h"
#include "game/gym/rooms/view/RoomsPresenter.h"
#include "game/gym/rooms/view/UnlockToggles.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    Register<RoomsPresenterGame>("Quillfen.Liftora.Rooms.View.RoomsPresenterGame");
    Register<RoomsPresenterDemo>("Quillfen.Liftora.Rooms.View.RoomsPresenterDemo");
    Register<FixedSizeRoomView>("Quillfen.Liftora.Rooms.View.FixedSizeRoomView");
    Register<LinearExpandRoomView>("Quillfen.Liftora.Rooms.View.LinearExpandRoomView");
    Register<RoomSite>("Quillfen.Liftora.Rooms.View.RoomSite");
    Register<FixedSizeUnlockToggle>("Quillfen.Liftora.Rooms.View.FixedSizeUnlockToggle");
    Register<LinearExpandToggle>("Quillfen.Liftora.Rooms.View.LinearExpandToggle");
}

// Each request gets its own activator, as one holds a single view and that view's remembered
// state.
void BindGym(Context& gym, GameMode) { gym.Bind<RoomActivator>().PerRequest(); }
}

extern const Feature roomViewsFeature{.registerClasses = RegisterClasses, .bindGym = BindGym};

}
