/*
 * Finds the presenter bound for each kind of quest, attaches them in a fixed order and ends them
 * in reverse, so a later one can still rely on an earlier one while it ends. A kind whose feature
 * has bound no presenter is passed over.
 */
#include "game/features/quests/PresentationQuests.h"

#include "engine/container/Context.h"
#include "game/gym/persons/ICharacterInteractionProvider.h"
#include "game/gym/persons/view/ICharacterActor.h"
#include "game/gym/rooms/IRoomView.h"

namespace Quillfen::Liftora {

void PresentationQuests::Subscribe(LogicQuests&) {
    for (const NestedQuestView kind :
         {NestedQuestView::Visitors, NestedQuestView::DailyBonus, NestedQuestView::Juicers}) {
        INestedQuestPresenter* const nested = binder->Find<INestedQuestPresenter>(kind);
        if (!nested) continue;
        nested_.emplace_back(nested);
        nested->Attach(*this);
    }
}

void PresentationQuests::OnDestroyed() {
    for (auto nested = nested_.rbegin(); nested != nested_.rend(); ++nested)
        if (*nested) (*nested)->OnDestroy();
    BasePresenterOf::OnDestroyed();
}

void PresentationQuests::SelectVisitorById(int id) {
    ICharacterInteractionProvider& people = *Neighbour<ICharacterInteractionProvider>();
    people.SelectCharacter(id);
    const ICharacterActor* const actor = people.GetCharacterActorBy(id);
    // The selection is already made; without an actor there is just no position to show.
    if (!actor) return;
    Neighbour<IClubInteractionProvider>()->GetRoomOfType(RoomType::Club)->ShowAt(actor->Position(), ScreenHalf::Right);
}

}
