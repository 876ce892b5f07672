/*
 * Walks one fixed table of features and calls the hook that each has for the stage at hand:
 * classes, app bindings, gym bindings or gym logic. A Feature is a set of optional functions, and
 * an empty one is skipped. The startup feature, for instance, sets only bindApp, so the other
 * three walks pass it by. The order of the table is the order of the calls, the same at each
 * stage.
 */
#include "game/app/wiring/Features.h"

#include "engine/Log.h"
#include "game/core/framework/Feature.h"

namespace Quillfen::Liftora {

// These declarations stand in for headers: each feature is defined in a source file of its own. A
// new one needs three things: its definition with extern, a declaration here and an entry in the
// table below. If the definition is missing, the program does not link; if only the entry is
// missing, nothing complains and the feature's hooks are not called.
extern const Feature frameworkFeature;
extern const Feature stateFeature;
extern const Feature configFeature;
extern const Feature localizationFeature;
extern const Feature savesFeature;
extern const Feature audioFeature;
extern const Feature viewsFeature;
extern const Feature windowsFeature;
extern const Feature widgetsFeature;
extern const Feature listsFeature;
extern const Feature effectsFeature;
extern const Feature inputFeature;
extern const Feature dialogsFeature;
extern const Feature loadingFeature;
extern const Feature overheadFeature;
extern const Feature hudFeature;
extern const Feature networkFeature;
extern const Feature serverFeature;
extern const Feature socialFeature;
extern const Feature adsFeature;
extern const Feature analyticsFeature;
extern const Feature notificationsFeature;
extern const Feature legalFeature;
extern const Feature supportFeature;
extern const Feature economyFeature;
extern const Feature economyViewsFeature;
extern const Feature profileFeature;
extern const Feature storageFeature;
extern const Feature rewardsFeature;
extern const Feature skipFeature;
extern const Feature roomsFeature;
extern const Feature roomViewsFeature;
extern const Feature unlockWindowFeature;
extern const Feature buildingFeature;
extern const Feature equipmentFeature;
extern const Feature equipmentViewsFeature;
extern const Feature exercisesFeature;
extern const Feature personsFeature;
extern const Feature personViewsFeature;
extern const Feature navigationFeature;
extern const Feature cameraFeature;
extern const Feature mapFeature;
extern const Feature worldFeature;
extern const Feature animationFeature;
extern const Feature catalogFeature;
extern const Feature shopWindowFeature;
extern const Feature customizeFeature;
extern const Feature iapFeature;
extern const Feature bankFeature;
extern const Feature offersFeature;
extern const Feature proteinBankFeature;
extern const Feature growthFundFeature;
extern const Feature questsFeature;
extern const Feature visitorsFeature;
extern const Feature visitorViewsFeature;
extern const Feature trainersFeature;
extern const Feature juiceBarFeature;
extern const Feature juiceBarViewsFeature;
extern const Feature sportFeature;
extern const Feature personasFeature;
extern const Feature careerFeature;
extern const Feature careerViewsFeature;
extern const Feature raceFeature;
extern const Feature achievementsFeature;
extern const Feature dailyQuestsFeature;
extern const Feature dailyBonusFeature;
extern const Feature wheelOfFortuneFeature;
extern const Feature levelUpFeature;
extern const Feature friendsFeature;
extern const Feature newsFeature;
extern const Feature headquartersFeature;
extern const Feature settingsFeature;
extern const Feature tutorialsFeature;
extern const Feature debugFeature;
extern const Feature wiringFeature;
// Last in the table as well, so its services are bound after those of all other features.
extern const Feature startupFeature;

namespace {
// clang-format off
const Feature* const features[] = {
    // core
    &frameworkFeature,
    &stateFeature,
    &configFeature,
    &localizationFeature,
    &savesFeature,
    &audioFeature,
    // ui
    &viewsFeature,
    &windowsFeature,
    &widgetsFeature,
    &listsFeature,
    &effectsFeature,
    &inputFeature,
    &dialogsFeature,
    &loadingFeature,
    &overheadFeature,
    &hudFeature,
    // services
    &networkFeature,
    &serverFeature,
    &socialFeature,
    &adsFeature,
    &analyticsFeature,
    &notificationsFeature,
    &legalFeature,
    &supportFeature,
    // player
    &economyFeature,
    &economyViewsFeature,
    &profileFeature,
    &storageFeature,
    &rewardsFeature,
    &skipFeature,
    // gym
    &roomsFeature,
    &roomViewsFeature,
    &unlockWindowFeature,
    &buildingFeature,
    &equipmentFeature,
    &equipmentViewsFeature,
    &exercisesFeature,
    &personsFeature,
    &personViewsFeature,
    &navigationFeature,
    &cameraFeature,
    &mapFeature,
    &worldFeature,
    &animationFeature,
    // shop
    &catalogFeature,
    &shopWindowFeature,
    &customizeFeature,
    &iapFeature,
    &bankFeature,
    &offersFeature,
    &proteinBankFeature,
    &growthFundFeature,
    // features
    &questsFeature,
    &visitorsFeature,
    &visitorViewsFeature,
    &trainersFeature,
    &juiceBarFeature,
    &juiceBarViewsFeature,
    &sportFeature,
    &personasFeature,
    &careerFeature,
    &careerViewsFeature,
    &raceFeature,
    &achievementsFeature,
    &dailyQuestsFeature,
    &dailyBonusFeature,
    &wheelOfFortuneFeature,
    &levelUpFeature,
    &friendsFeature,
    &newsFeature,
    &headquartersFeature,
    &settingsFeature,
    &tutorialsFeature,
    // app
    &debugFeature,
    &wiringFeature,
    &startupFeature,
};
// clang-format on
}

// Takes no context, so it does not depend on an app or a gym having been made.
void Features::RegisterClasses() {
    for (const Feature* feature : features)
        if (feature->registerClasses) feature->registerClasses();
}

// AppContext calls this before it maps its signals. A hook that resolves a service while binding
// can count only on features that stand earlier in the table, which is why moving an entry may
// break another. An exception from a hook ends the walk, and the features after it stay unbound.
void Features::BindApp(Context& app) {
    for (const Feature* feature : features)
        if (feature->bindApp) feature->bindApp(app);
}

// Works like BindApp, but on the context of one gym. The mode is handed on unchanged, and each
// feature decides for itself what it binds for it; nothing is filtered here.
void Features::BindGym(Context& gym, GameMode mode) {
    for (const Feature* feature : features)
        if (feature->bindGym) feature->bindGym(gym, mode);
}

// The only walk that runs its hooks through Guard, under a label for the log. The label is the
// same for all features, so it does not tell which of them had trouble. The lambda captures by
// reference, which suits a call made within the loop; it must not be kept for later, when feature
// has moved on.
void Features::PrepareLogic(Context& gym, GameMode mode) {
    for (const Feature* feature : features)
        if (feature->prepareLogic) Guard("[Start] the logic of a feature", [&] { feature->prepareLogic(gym, mode); });
}

}
