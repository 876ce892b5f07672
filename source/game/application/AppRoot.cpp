#include "game/application/AppRoot.h"

#include "game/application/AppContext.h"
#include "game/application/Application.h"
#include "game/application/Game.h"

namespace Quillfen::Liftora {

void AppRoot::OnWake() { SetContext(Make<AppContext>(*this, Application::Current().GetAddons())); }

void AppRoot::OnStart() {
    GetContext()->Start();
    Engine::Current().quitting.Add(this, &AppRoot::OnQuitting);
}

/*  The last save has been written. Nothing that happens while the gym is taken apart may follow it.  */
void AppRoot::OnQuitting() { game->SwitchToReadOnly(); }

}
