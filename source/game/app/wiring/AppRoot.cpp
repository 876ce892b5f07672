#include "game/app/wiring/AppRoot.h"

#include "game/app/Application.h"
#include "game/app/wiring/AppContext.h"
#include "game/core/state/Game.h"

namespace Quillfen::Liftora {

void AppRoot::OnWake() { SetContext(Make<AppContext>(*this, Application::Current().GetAddons())); }

void AppRoot::OnStart() {
    GetContext()->Start();
    Engine::Current().quitting.Add(this, &AppRoot::OnQuitting);
}

/*  The last save has been written. Nothing that happens while the gym is taken apart may follow it.  */
void AppRoot::OnQuitting() { game->SwitchToReadOnly(); }

}
