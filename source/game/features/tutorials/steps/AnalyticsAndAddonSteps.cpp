/*  The steps that report a tutorial's progress, and those that reach into the dynamic bank and the lucky wheel.  */
#include "engine/container/Context.h"
#include "game/features/tutorials/steps/TutorialStep.h"
#include "game/features/wheeloffortune/IWheelOfFortune.h"
#include "game/shop/bank/IDynamicBankFreeItem.h"
#include "platform/analytics/IAnalytics.h"

namespace Quillfen::Liftora {

namespace {
class AnalyticsStep : public InstantStep {
protected:
    Inject<IAnalytics> analytics{this};
};

class SendTutorialStartAnalyticsEvent : public AnalyticsStep {
    void Act() override { analytics->TutorialStartEvent(); }
};

class SendTutorialStepAnalyticsEvent : public AnalyticsStep {
    // The number comes from the scenario, under the parameter name StepIp, spelled exactly like
    // that.
    void Act() override { analytics->TutorialStepEvent(stepIp()); }

    Parameter<int> stepIp{this, "StepIp"};
};

class SendTutorialFinishedAnalyticsEvent : public AnalyticsStep {
    void Act() override { analytics->TutorialFinishEvent(); }
};

class FetchFreeBankItemStep : public TutorialStep {
protected:
    // The variable is filled before the event goes out, because whatever follows the event may
    // already point at the goal.
    void Found(const IDynamicBankFreeItem& item) {
        goal.Set(&item.Anchor());
        Send(finishEvent());
        Finish();
    }

private:
    ObjectParameter goal{this, "Goal"};
    Parameter<std::string> finishEvent{this, "FinishEvent"};
};

/*  The card of the tutorial's free item binds itself while it is shown.  */
class FetchNeededDynamicBankItemStep : public FetchFreeBankItemStep {
    void OnUpdate() override {
        // Each update has three outcomes. An item that is found is kept and ends the step. A
        // binding that yields no item yet leaves the step waiting for the next update. No binding
        // at all means that no such card is shown, so the other event is sent and the step ends.
        if (const auto* const item = binder->Find<IDynamicBankFreeItem>()) return Found(*item);
        if (binder->IsBound<IDynamicBankFreeItem>()) return;
        Send(itemNotFoundEvent());
        Finish();
    }

    Parameter<std::string> itemNotFoundEvent{this, "ItemNotFoundEvent"};
    Inject<Context> binder{this};
};

// Does without the binding: it walks through the free items in the scene and takes the first that
// says it belongs to the tutorial. With no match it keeps looking and sends nothing.
class FetchNeededDynamicBankItemOnErrorStep : public FetchFreeBankItemStep {
    void OnUpdate() override {
        for (const IDynamicBankFreeItem* item : World::FindAll<IDynamicBankFreeItem>())
            if (item->IsTutorialItem()) return Found(*item);
    }
};

class GiveFreeSpinStep : public InstantStep {
    // Only has the wheel's view refresh its overhead UI. In a scene without that view the step
    // does nothing.
    void Act() override {
        if (const auto wheel = World::FindFirst<IWheelOfFortuneView>()) wheel->UpdateOverheadUI();
    }
};
}

void RegisterAnalyticsAndAddonSteps() {
    RegisterSteps<SendTutorialStartAnalyticsEvent, SendTutorialStepAnalyticsEvent, SendTutorialFinishedAnalyticsEvent>(
        "Quillfen.Liftora.Scenarios.Tutorial.Actions.Tutorial");
    // These have no string of their own and are registered with the default of RegisterSteps.
    RegisterSteps<FetchNeededDynamicBankItemStep, FetchNeededDynamicBankItemOnErrorStep, GiveFreeSpinStep>();
}

}
