/*  The steps that find an object of the scene and keep it in a variable, for later steps to point at. They look in
    every frame until it is there; the state's time limit ends a search in vain.  */
#include "engine/interface/binding/Cell.h"
#include "game/core/framework/Debug.h"
#include "game/features/friends/IFriendListEntry.h"
#include "game/features/tutorials/steps/SceneLookups.h"
#include "game/features/tutorials/steps/TutorialStep.h"
#include "game/features/tutorials/view/PresentationTutorial.h"
#include "game/features/tutorials/view/TutorialAnchor.h"
#include "game/gym/building/BlockGridRoomView.h"
#include "game/gym/building/UnblockableCell.h"
#include "game/gym/equipment/Equipment.h"
#include "game/gym/equipment/IEquipmentManager.h"
#include "game/shop/catalog/view/AbstractShopWindowViewModel.h"

namespace Quillfen::Liftora {

namespace {
// -------------------------------------------------------------------------------------------------------- in the world

class FetchEquipmentStep : public TutorialStep {
protected:
    /*  Keeps the first piece that is shown and passes the test, and returns it; null if there is none.  */
    template <class Test> const Equipment* Fetch(const Test& test) const {
        for (const auto& [id, equipment] : equipmentManager->Equipments()) {
            // The test comes first, so the presenter is asked only about pieces that fit. One that
            // fits but has no object in the scene is passed over, and the search goes on with the
            // next.
            SceneObject* const object = test(*equipment) ? presenter->ActorObjectOf(*equipment) : nullptr;
            if (!object) continue;
            equip.Set(object);
            return equipment.get();
        }
        return nullptr;
    }

    ObjectParameter equip{this, "equip"};
    Inject<IEquipmentManager> equipmentManager{this};
};

class FetchEquipmentByIdStep : public FetchEquipmentStep {
    void OnUpdate() override {
        const auto isWanted = [this](const Equipment& each) {
            // isFree only narrows the search: when it is off, machines in use are accepted too,
            // not just those.
            return each.GetEstateType().id == id() && (!isFree() || each.IsUsable());
        };
        const Equipment* const found = Fetch(isWanted);
        // Returning without Finish is what makes the step look again in the next frame.
        if (!found) return;
        if (selectAfterFetch()) equipmentManager->SelectEquipmentRequest(found->Id());
        Finish();
    }

    Parameter<int> id{this, "Id"};
    Parameter<bool> isFree{this, "IsFree"}, selectAfterFetch{this, "SelectAfterFetch"};
};

class FetchNeededEquipmentStep : public FetchEquipmentStep {
    // Looks once, on entry, and ends either way. With no fitting machine it leaves a line in the
    // log and does not touch equip, so later steps can't count on a new value.
    void Enter() override {
        // The character is tested before it is dereferenced; an empty variable simply means that
        // no piece fits.
        if (!Fetch([this](const Equipment& each) { return character() && WantsToUse(PersonOf(*character()), each); }))
            Debug::Log("[Tutorial] The guest of {0} has no machine to go to", Machine().Name());
        Finish();
    }

    ObjectParameter character{this, "character"};
};

/*  The first sign whose block can be built at once; if something hangs on the walls of all, the first one.  */
class FetchUnblockableCellStep : public TutorialStep {
    void OnUpdate() override {
        const std::vector<UnblockableCell*> signs = World::FindAll<UnblockableCell>();
        if (signs.empty()) return;
        const auto isWallFree = [](const UnblockableCell* sign) {
            // The sign hangs somewhere below its room in the scene, so the room is found by going
            // upwards.
            const BlockGridRoomView& room = *sign->GetObject().GetAbove<BlockGridRoomView>();
            return room.GetExpandBlockingWallEquipment(sign->BlockCoords()).empty();
        };
        const auto found = std::ranges::find_if(signs, isWallFree);
        // Of three signs whose first two walls are occupied, the third is kept; if all three are
        // occupied, the first is. front() is valid here because an empty list has returned above.
        result.Set(&(found != signs.end() ? *found : signs.front())->GetObject());
        Finish();
    }

    ObjectParameter result{this, "Result"};
};

/*  A place of the estate, by its tag. An arrow hangs at its TutorialPointer.  */
class FetchPlaceStep : public InstantStep {
    // Looks once and does not wait, so the place has to be in the scene by the time the step acts.
    // Of several with the same tag the first is taken.
    void Act() override { result.Set(World::FindWithTag(tag()).at(0)); }

    Parameter<std::string> tag{this, "Tag"};
    ObjectParameter result{this, "Result"};
};

// ---------------------------------------------------------------------------------------------------------- in windows

class FetchZidaRectStep : public TutorialStep {
    void OnUpdate() override {
        for (const Cell* cell : World::FindAll<Cell>()) {
            // Cells of every list in the scene come by here. The cast gives null for entries that
            // are no friends, and those are skipped.
            const auto* const entry = dynamic_cast<const IFriendListEntry*>(cell->entry.GetObject());
            if (!entry || !entry->IsZida()) continue;
            result.Set(&cell->GetObject());
            button.Set(cell->GetObject().DeepChild("Visit"));
            // The step sends its event but does not finish itself. The event has to lead out of
            // the state, since the search is repeated for as long as the step is updated.
            return Send(finishEvent());
        }
    }

    ObjectParameter result{this, "Result"}, button{this, "Button"};
    Parameter<std::string> finishEvent{this, "FinishEvent"};
};

/*  Takes one of a window's cards by its place in their list, from 0, and the card's button to buy.  */
class FetchItemStep : public TutorialStep {
    // Derived classes say which cards count and in what order. An empty list means that the window
    // is not ready, and the step then tries again in the next frame.
    virtual std::vector<Cell*> Cards() const = 0;

    void OnUpdate() override {
        const std::vector<Cell*> cards = Cards();
        // ItemIndex 2 needs at least three cards; until they are there the step keeps waiting.
        if (itemIndex() >= cards.size()) return;
        goal.Set(&cards[itemIndex()]->GetObject());
        // The button is optional: it is looked up only if the scenario names a variable for it.
        if (button.IsNamed()) button.Set(cards[itemIndex()]->GetObject().DeepChild("Buy"));
        Send(finishEvent());
        Finish();
    }

    ObjectParameter goal{this, "Goal"}, button{this, "Button"};
    Parameter<size_t> itemIndex{this, "ItemIndex"};
    Parameter<std::string> finishEvent{this, "FinishEvent"};
};

class FetchNeededBankItemStep : public FetchItemStep {
    std::vector<Cell*> Cards() const override {
        constexpr size_t packsOfABank = 6;
        std::vector<Cell*> cards = World::FindAll<Cell>();
        std::erase_if(cards, [](const Cell* each) {
            // Cards are recognised by a part of their entry's class name, so renaming that class
            // would leave this search without results.
            return each->ClassOfEntry().find("BankItemViewModel") == std::string::npos;
        });
        // Only a complete bank counts. With 4 of its 6 cards in the scene the list is emptied, so
        // the step waits and does not pick by a place that may still change.
        if (cards.size() != packsOfABank) cards.clear();
        return cards;
    }
};

class FetchNeededShopItemStep : public FetchItemStep {
    std::vector<Cell*> Cards() const override {
        std::vector<Cell*> cards;
        // Children are taken in the order of the container. Those without a Cell are left out and
        // don't count towards the index.
        if (const auto list = World::FindFirst<ShopItemsContainer>())
            for (const SceneObject* child : list->GetObject().Children())
                if (Cell* const card = child->Get<Cell>()) cards.push_back(card);
        return cards;
    }
};

// ------------------------------------------------------------------------------------------------------------- anchors

class AnchorStep : public TutorialStep {
protected:
    std::vector<TutorialAnchor*> Anchors() const {
        std::vector<TutorialAnchor*> anchors = World::FindAll<TutorialAnchor>();
        std::erase_if(anchors, [wanted = type()](const TutorialAnchor* each) { return each->type() != wanted; });
        return anchors;
    }

    Parameter<TutorialAnchorType> type{this, "Type"};
    ObjectParameter result{this, "Result"};
};

class FindObjectWithTutorialAnchorStep : public AnchorStep {
    // The misses are counted anew on each entry, but errorAcknowledged_ is kept, so the message
    // below is logged at most once for this step.
    void Enter() override { errorFrameCounter_ = 0; }

    void OnUpdate() override {
        const std::vector<TutorialAnchor*> anchors = Anchors();
        if (anchors.empty()) return CountMiss();
        const auto place = [this](const TutorialAnchor* each) {
            // With the same place for all, min returns the first anchor found. With the ordering
            // on, anchors at places 3, 1 and 2 give the one at 1.
            return orderBySiblingIndex() ? each->GetObject().SiblingPlace() : 0;
        };
        result.Set(&std::ranges::min(anchors, {}, place)->GetObject());
        Finish();
    }

    /*  This is no warning, because a player who has closed the window again is enough for it.  */
    void CountMiss() {
        constexpr int patientFrames = 30;
        // Thirty misses pass in silence and the 31st is logged. The count is tested first, so the
        // exchange can't mark the message as given before it is due.
        if (++errorFrameCounter_ > patientFrames && !std::exchange(errorAcknowledged_, true))
            Debug::Log("No object of type TutorialAnchor with Type == {0} found.", type());
    }

    Parameter<bool> orderBySiblingIndex{this, "OrderBySiblingIndex"};
    int errorFrameCounter_ = 0;
    bool errorAcknowledged_ = false;
};

// Takes the first anchor of its type, in no chosen order, and leaves the end of the step to
// whatever its event sets off.
class FindObjectWithTutorialAnchorAndThrowEventStep : public AnchorStep {
    void OnUpdate() override {
        const std::vector<TutorialAnchor*> anchors = Anchors();
        if (anchors.empty()) return;
        result.Set(&anchors.front()->GetObject());
        Send(finishEvent());
    }

    Parameter<std::string> finishEvent{this, "FinishEvent"};
};
}

void RegisterFetchSteps() {
    RegisterSteps<FetchEquipmentByIdStep, FetchNeededEquipmentStep, FetchUnblockableCellStep, FetchPlaceStep,
                  FetchZidaRectStep, FetchNeededBankItemStep, FetchNeededShopItemStep, FindObjectWithTutorialAnchorStep,
                  FindObjectWithTutorialAnchorAndThrowEventStep>();
}

}
