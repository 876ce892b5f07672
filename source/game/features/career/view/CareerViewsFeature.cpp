/*
 * Registers the classes of the career's views under full text names, then the tutorials, all
 * through the one callback that the feature at the end holds. A new view of this kind needs its
 * line in RegisterClasses.
 */
#include "game/core/framework/Feature.h"
#include "game/features/career/view/CareerTutorials.h"
#include "game/features/career/view/CareeristCard.h"
#include "game/features/career/view/CareeristWindow.h"
#include "game/features/career/view/CustomTrainingView.h"
#include "game/features/career/view/EventMapWindow.h"

namespace Quillfen::Liftora {

namespace {
void RegisterClasses() {
    // Prefix for the names of the windows and their parts. The card and the map's HUD button
    // belong to other namespaces, so their names are written out in full.
    const std::string windows = "Quillfen.Liftora.Career.Views.UI.Windows.";
    Register<CareeristCardView>("Quillfen.Liftora.Career.Views.UI.CareeristCardView");
    Register<CareeristCardViewModel>("Quillfen.Liftora.Career.Views.UI.CareeristCardViewModel");
    Register<CareeristWindow>(windows + "CareeristWindow");
    Register<CareeristWindowViewModel>(windows + "CareeristWindowViewModel");
    Register<TrainingSequenceStateViewModel>(windows + "TrainingSequenceStateViewModel");
    Register<CustomTrainingView>(windows + "CustomTrainingView");
    Register<TrainingSlotView>(windows + "TrainingSlotView");
    Register<TrainingExerciseDraggable>(windows + "TrainingExerciseDraggable");
    Register<EventMapWindow>(windows + "EventMapWindow");
    Register<EventMapWindowViewModel>(windows + "EventMapWindowViewModel");
    Register<EventMapPin>(windows + "EventMapPin");
    Register<EventDetailsView>(windows + "EventDetailsView");
    Register<EventMapHudButton>("Quillfen.Liftora.Modules.Career.Persons.Views.EventMapHudButton");
    RegisterCareerTutorials();
}
}

// A const object at namespace scope is private to its source by default; extern lets other sources
// refer to it.
extern const Feature careerViewsFeature{.registerClasses = RegisterClasses};

}
