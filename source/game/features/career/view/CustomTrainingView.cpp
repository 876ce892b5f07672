/*
 * Lets the player build a program by dragging exercises from a list into its places. OnStart makes
 * one entry for each suitable kind of equipment in the shop that the gym has, and the cards of the
 * list listen to these shared entries. A drop or a clearing changes the sequence and then calls
 * Refresh, which recounts the free pieces, redraws the places and totals, and announces the result
 * to the listeners.
 */
#include "game/features/career/view/CustomTrainingView.h"

#include "engine/pointer/PointerInput.h"
#include "game/core/audio/Sound.h"
#include "game/core/framework/Debug.h"
#include "game/core/localization/PrintHelper.h"
#include "game/features/career/personas/IPersonaManager.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/player/economy/view/AmountFormatters.h"
#include "game/shop/catalog/CatalogItems.h"
#include "game/shop/catalog/ShoppingProvider.h"
#include "game/ui/effects/Punch.h"
#include "game/ui/lists/PooledScrollRect.h"
#include "game/ui/widgets/Icons.h"

namespace Quillfen::Liftora {

namespace {
using TrainingOptions = TypedDraggableOptionsOf<Shared<TrainingEquipmentWrapper>>;
}

// May run again on a card that already showed another entry. Options of the wrong type are logged
// and leave the card as it was.
void TrainingExerciseDraggable::Init(TypedDraggableOptions& options) {
    const auto* const typed = dynamic_cast<TrainingOptions*>(&options);
    if (!typed)
        return Debug::LogError("{0} expected, but {1} arrived", "TypedDraggableOptions", typeid(options).name());
    // Without this, a reused card would still refresh when the entry it no longer shows changes.
    if (entry_) {
        entry_->freePieces.StopListening(this, &TrainingExerciseDraggable::Refresh);
        entry_->showsDetails.StopListening(this, &TrainingExerciseDraggable::Refresh);
    }
    entry_ = typed->thing.get();
    entry_->freePieces.Listen(this, &TrainingExerciseDraggable::Refresh);
    entry_->showsDetails.Listen(this, &TrainingExerciseDraggable::Refresh);

    const GymExerciseTrainingSlot& slot = entry_->slot;
    // Shows just the first effect and needs at least one; AddEntry keeps out kinds whose record
    // has none.
    const auto [stat, points] = *slot.config.effects.begin();
    equip.Set(ResourcesProvider::GetEquipmentIcon(slot.exercise->equipment->locNameId));
    exercise.Set(ResourcesProvider::GetExerciseIcon(slot.exercise->icon));
    statIcon.Set(Icons::Stats::GetStatIcon(stat));
    effectString.Set(Format("+{0}", points));
    energyCost.Set(slot.config.energyCost);
    Refresh();
}

void TrainingExerciseDraggable::Refresh() {
    const int free = entry_->freePieces();
    // The count appears from two pieces up. With one piece the card shows no count and can be
    // dragged; with none, or a negative count, it is marked as lacking and stays put.
    showCount.Set(free > 1);
    countText.Set(AmountFormatters::Times(free));
    noFreeEquips.Set(free < 1);
    canBeDragged = free > 0;
    detailsVisible.Set(entry_->showsDetails());
}

void TrainingSlotView::Refresh(const TrainingSequence& sequence) {
    const GymExerciseTrainingSlot* const slot = sequence.GetSlotAt(Place());
    isEmpty.Set(!slot);
    // An empty place has no slot to read, so the other properties keep their last values and mean
    // something only while isEmpty is false.
    if (!slot) return;
    isDone.Set(slot->complete);
    // Compares addresses, not exercises, so when the same exercise fills two places, only the one
    // in progress is marked.
    isCurrent.Set(slot == sequence.CurrentSlot());
    icon.Set(ResourcesProvider::GetExerciseIcon(slot->exercise->icon));
}

void CustomTrainingView::OnStart() {
    const bool isBegun = bool(sequence_);
    // Must come before the entries are made, because CountFreePieces subtracts what this sequence
    // occupies.
    if (!isBegun) sequence_ = MakeShared<TrainingSequence>(*dateTime);
    for (TrainingSlotView* slot : GetObject().GetAllBelow<TrainingSlotView>(Among::All))
        slot->clearRequested.Add(this, &CustomTrainingView::OnSlotClearRequested);

    std::vector<Shared<TypedDraggableOptions>> options;
    for (const EquipShopItem* item : shoppingProvider->GetDefaultShop().GetItems<EquipShopItem>())
        AddEntry(item->Estate(), options);
    PooledScrollRect& list = *GetObject().GetBelow<PooledScrollRect>(Among::All);
    list.SetOptions(std::move(options));
    list.scrollChanged.Add(this, [this] {
        const PointerInput& input = PointerInput::Current();
        if (input.IsDown() || input.Wheel() != 0) ShowPopupOver(nullptr); // not while it rolls on or springs back
    });
    // A new program needs no refresh: the places and sequenceIsEmpty start out as empty, and
    // AddEntry has set the counts. A resumed one must fill its places and have its effects
    // previewed.
    if (isBegun) Refresh();
}

/*  A machine on which a guest trains just now is offered, too: the talent waits for it.  */
void CustomTrainingView::AddEntry(const EstateType& kind, std::vector<Shared<TypedDraggableOptions>>& options) {
    using enum EquipmentState;
    // The first exercise may be null, so it is tested before it is dereferenced; such a kind gets
    // no record and is left out below.
    const auto record = kind.exercises[0] ? equipConfigGetter->GetEquipConfigFor(*kind.exercises[0]) : std::nullopt;
    if (kind.itemType != EstateType::Subtype::Training || !record || record->effects.IsEmpty()) return;
    if (!equipmentManager->FindEquipment({.estateTypeID = kind.id, .states = {Idle, WorkPending, Working}})) return;

    // Takes its own share of the entry rather than a reference into the vector, which would dangle
    // when entries_ grows.
    const Entry entry = entries_.emplace_back(
        MakeShared<TrainingEquipmentWrapper>(GymExerciseTrainingSlot(*kind.exercises[0], *equipConfigGetter)));
    entry->freePieces.Set(CountFreePieces(kind));
    const auto option = MakeShared<TrainingOptions>(entry);
    option->animateSelf = true;
    option->dragOver.Add(this, &CustomTrainingView::OnItemDragOver);
    option->dragStarted.Add(this, [this](Entry pulled) {
        Sound::Play("drag");
        ShowPopupOver(pulled.get());
    });
    option->touchUp.Add(this, [this](Entry) { ShowPopupOver(nullptr); });
    // A tap on the card whose details are open closes them; a tap on another moves the pop-up
    // there.
    option->tapped.Add(this, [this](Entry tapped) { ShowPopupOver(tapped->showsDetails() ? nullptr : tapped.get()); });
    options.push_back(option);
}

// Takes the pieces needed by the draft and by all running programs from those in the gym. With 3
// machines, 1 in the draft and 1 in a careerist's program, 1 is left. The result is not clamped,
// so callers test for less than 1 rather than for 0.
int CustomTrainingView::CountFreePieces(const EstateType& kind) const {
    int free = equipmentManager->GetEquipmentsCount({.estateTypeID = kind.id}) - sequence_->CountOccupied(kind);
    for (const Careerist* careerist : personaManager->GetAll<Careerist>())
        if (const auto& program = careerist->GetTrainingSequence()) free -= program->CountOccupied(kind);
    return free;
}

void CustomTrainingView::OnItemDragOver(Entry entry, IUiDragGoal* goal) {
    const auto* const place = dynamic_cast<TrainingSlotView*>(goal);
    // A goal that is not a place of the program is ignored, and so is an entry with no piece left.
    if (!place || entry->freePieces() < 1) return;
    Sound::Play("drop");
    Punch(place->GetObject(), 1, 0.2f, 0.3f);
    sequence_->FillSlot(entry->slot, place->Place());
    Refresh();
}

void CustomTrainingView::OnSlotClearRequested(size_t place) {
    sequence_->CleanSlotAt(place);
    Refresh();
}

void CustomTrainingView::Refresh() {
    ShowPopupOver(nullptr);
    effects.Clear();
    for (const auto& [stat, points] : sequence_->Effects())
        effects.Add(MakeShared<StatsWithAmountViewModel>(stat, points, "+"));
    // Recounts all entries, so that callers need not say which kind they took or gave back.
    for (const Entry& entry : entries_) entry->freePieces.Set(CountFreePieces(*entry->slot.exercise->equipment));
    for (TrainingSlotView* slot : GetObject().GetAllBelow<TrainingSlotView>(Among::All)) slot->Refresh(*sequence_);
    sequenceIsEmpty.Set(sequence_->IsEmpty());
    energyCost.Set(sequence_->EnergyCost());
    duration.Set(PrintHelper::ToShortTimeString(sequence_->Duration()));
    // Comes last, so that listeners find the counts, places and totals already up to date. In the
    // careerist's window this previews the effects and stores the draft.
    sequenceUpdated(sequence_);
}

void CustomTrainingView::ShowPopupOver(const TrainingEquipmentWrapper* shown) {
    // One pass both opens the wanted pop-up and closes the rest, so at most one is open.
    for (const Entry& entry : entries_) entry->showsDetails.Set(entry.get() == shown);
}

}
