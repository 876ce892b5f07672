/*  The juice bar of a playthrough: finding its trees and guests, and the moves with which a player works there.  */
#pragma once

#include "game/features/juicebar/JuiceQuestLogic.h"
#include "game/features/juicebar/LogicJuiceBar.h"
#include "game/features/juicebar/PersonJuicer.h"
#include "game/features/juicebar/view/MakeJuiceView.h"
#include "game/features/juicebar/view/PresentationJuiceBar.h"
#include "game/player/skip/SkipSettings.h"
#include "game/ui/windows/GUIRoot.h"
#include "play/Club.h"
#include "play/Guests.h"

namespace Quillfen::Liftora {

inline LogicJuiceBar& BarOf(Playthrough& play) { return play.Gym().Get<LogicJuiceBar>(); }
inline IRoomView& BarView(Playthrough& play) { return *play.Gym().Get<IRoomManager>().GetView(RoomType::JuiceBar); }
inline const SceneObject& BarCounter(Playthrough& play) { return *BarView(play).RoomObject().Child("Counter"); }

/*  The player must have the coins and gems for it.  */
inline void BuildBar(Playthrough& play) {
    Room& room = RoomOf(play, RoomType::JuiceBar);
    if (!room.TryUnlockRequest()) throw std::runtime_error("the bar does not open");
    room.TrySkipAsync(FreeSkipSettings::Instance()).Detach();
}

/*  Trees count in the order of their table.  */
inline FruitTreeActor& TreeActor(int index) {
    return *Handle(World::FindFirst<PresentationJuiceBarBase>()->GetFruitTreeActor(index));
}

inline std::vector<Handle<PersonJuicer>> JuicersOf(Playthrough& play) {
    std::vector<Handle<PersonJuicer>> juicers;
    for (const auto& [id, person] : play.Gym().Get<IPersonManager>().Persons())
        if (auto* const juicer = dynamic_cast<PersonJuicer*>(person.get())) juicers.emplace_back(juicer);
    return juicers;
}

inline void WaitForPress(Playthrough& play) {
    play.WaitUntil("the press", [] { return GUIRoot::View<MakeJuiceView>().IsVisible(); });
    play.Wait(UIBaseView::windowOpeningTime);
}

/*  Pulls the juice at that place of the open window into the queue.  */
inline void DragToPress(Playthrough& play, size_t recipe) {
    play.Drag(GUIRoot::View<MakeJuiceView>().GetDragHandler(recipe), play.Get("MakeJuiceWindow/Orders"));
    play.Frames(3);
}

/*  Pulls the order of the selected guest down onto him.  */
inline void DragToGuest(Playthrough& play, const Person& guest) {
    const Vector2 chest = Spot(guest.GetActor()->Position() + Vector3(0, 1, 0)).Pixel();
    play.Drag(play.Get("OrderIcon(Clone)/Items"), chest);
    play.Frames(3);
}

}
