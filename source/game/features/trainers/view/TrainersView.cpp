/*
 * Puts trainer data into the rows of the list and into the HUD card, and hands button presses to
 * delegates that the presenter sets. A row is in one of three modes, and each Show method sets the
 * mode first and then fills the parts belonging to it. The row and the card share one helper for
 * level, experience and client places. Portraits come separately, after the mode is known.
 */
#include "game/features/trainers/view/TrainersView.h"

#include "game/core/localization/Loc.h"
#include "game/gym/persons/AnimationSocial.h"
#include "game/gym/persons/IPersonInfo.h"
#include "game/gym/persons/body/CharacterBodyController.h"
#include "game/gym/persons/body/CharacterPortrait.h"

namespace Quillfen::Liftora {

namespace {
/*  What a row of the list and the card have in common.  */
void ShowLevelAndClients(UIGenericView& view, const IPersonTrainerInfo& trainer) {
    view.SetText("level", Format("{0} {1}", Loc::Get("idLevel"), trainer.Level()));
    view.SetText("expTxt", trainer.ExpTxt());
    view.SetSliderValue("expProgress", trainer.ExpProgress());
    // Places are found by name, counted from 0: three clients need TrainerClientSlot_0 to
    // TrainerClientSlot_2 in the view. The result is used unchecked, so a layout must have a slot
    // for each client the trainer reports.
    for (int idx = 0; const TrainingClientLogic& slot : trainer.Clients())
        view.GetComponent<TrainerClientInfoView>(Format("TrainerClientSlot_{0}", idx++))->Show(slot);
}
}

void TrainerClientInfoView::Show(const TrainingClientLogic& slot) {
    constexpr int taskMarks = 3;
    const TrainerClientType state = slot.State();
    GetObject().SetActive(slot.LvlUnlock() > 0);
    UIGenericView& view = *GenericView();
    view.SetActive("locked", state == TrainerClientType::Locked);
    view.SetActive("empty", state == TrainerClientType::Empty);
    view.SetActive("inProgress", state == TrainerClientType::InProgress);
    view.SetActive("done", state == TrainerClientType::Done);
    view.SetText("lvlUnlock", Format("{0} {1}", Loc::Get("idLvl"), slot.LvlUnlock()));
    // With a goal of 2 and 1 done, task1 and task2 are shown but only taskDone1 is lit. A goal
    // above 3 still shows three marks.
    for (int mark = 1; mark <= taskMarks; ++mark) {
        view.SetActive(Format("task{0}", mark), mark <= slot.IterationsGoal());
        view.SetActive(Format("taskDone{0}", mark), mark <= slot.IterationsDone());
    }
}

void TrainersViewItem::OnWake() {
    // The buttons are given the addresses of the delegates, because the presenter assigns these
    // later and again at each refill.
    WireButtons(this, {{"btnHire", &actionHire},
                       {"btnAssign", &actionAssign},
                       {"btnLvlUp", &actionLevelUp},
                       {"btnInfo", &actionShowInfo}});
}

void TrainersViewItem::SetMode(ViewMode mode) {
    // Must come before the mode changes: SetPortrait picks the place by the mode, so afterwards
    // the old portrait would stay in the place that is being left.
    SetPortrait(nullptr);
    mode_ = mode;
    GenericView()->SetActive("hire", mode == ViewMode::Hire);
    GenericView()->SetActive("info", mode == ViewMode::Info);
    GenericView()->SetActive("locked", mode == ViewMode::Locked);
}

void TrainersViewItem::ShowTrainer(const IPersonTrainerInfo& trainer, const std::string& name, Offer offer,
                                   int neededLevel) {
    SetMode(ViewMode::Info);
    UIGenericView& view = *GenericView();
    view.SetText("name", name);
    ShowLevelAndClients(view, trainer);
    view.SetActive("btnLvlUp", trainer.CanLevelUp());
    // A due level outranks a full house: a trainer with no free slot and a level to take shows the
    // level-up button and not this one.
    view.SetActive("btnFull", !trainer.HasFreeSlot() && !trainer.CanLevelUp());
    view.SetActive("btnAssign", offer == Offer::CanAssign);
    view.SetActive("btnSkillTooLow", offer == Offer::SkillTooLow);
    view.SetText("btnSkillTooLow", Loc::Get("Trainers.SkillTooLow", neededLevel));
}

void TrainersViewItem::ShowHire(const std::optional<Cost>& hirePrice) {
    SetMode(ViewMode::Hire);
    GenericView()->SetActive("btnHire", hirePrice.has_value());
    GenericView()->SetActive("notNext", !hirePrice);
    // The places after the next one stop here, with no cost to read.
    if (!hirePrice) return;
    GenericView()->SetText("hirePrice", hirePrice->ToString());
    GenericView()->SetSprite("hirePriceIcon", hirePrice->GetSprite());
}

void TrainersViewItem::ShowLocked(int levelUnlock) {
    SetMode(ViewMode::Locked);
    GenericView()->SetText("levelUnlock", std::to_string(levelUnlock));
}

void TrainersViewItem::SetPortrait(CharacterPortrait* portrait) {
    // A null portrait goes the same way, which is how SetMode clears the place.
    if (mode_ == ViewMode::Info) portraitInfo_.Show(portrait, *GenericView()->GetGameObject("portraitInfo"));
    if (mode_ == ViewMode::Hire) portraitHire_.Show(portrait, *GenericView()->GetGameObject("portraitHire"));
}

void HUDTrainerPanel::OnWake() {
    WireButtons(this,
                {{"btnTrainersView", &onOpenTrainersView}, {"btnLevelUp", &onLevelUpClick}, {"btnInfo", &onInfoClick}});
}

void HUDTrainerPanel::ShowTrainer(const IPersonTrainerInfo& trainer, const std::string& name) {
    SetPersonName(name);
    ShowLevelAndClients(*GenericView(), trainer);
    GenericView()->SetActive("btnLevelUp", trainer.CanLevelUp());
}

/*  He waves, because a jump would take his face out of the frame.  */
void HUDTrainerPanel::PlayLvlUpAnim(CharacterPortrait& portrait) {
    constexpr float waveSeconds = 2;
    // The return to the idle pose is scheduled first but runs two seconds after the greeting below
    // has started. Without it nothing here would end the wave.
    CallAfter(&portrait, waveSeconds, [&portrait] {
        portrait.BodyController().SetAnimation(CharacterBodyController::AnimCategoryIdlePassive,
                                               CharacterBodyController::anyAnimation, 1);
    });
    portrait.BodyController().SetAnimation(CharacterBodyController::AnimCategorySocial,
                                           static_cast<int>(AnimationSocial::Greeting), 1);
}

}
