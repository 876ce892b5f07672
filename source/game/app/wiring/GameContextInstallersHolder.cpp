/*
 * Takes one list of add-ons through four steps: application, gym, scene objects and logic. Each
 * step runs in the same guarded loop, so an add-on that throws is logged and the next one still
 * gets its turn.
 */
#include "game/app/wiring/GameContextInstallersHolder.h"

#include "engine/Log.h"
#include "engine/files/Resources.h"
#include "engine/records/RecordType.h"
#include "game/app/wiring/SceneObjectInstaller.h"
#include "game/core/framework/Debug.h"
#include "game/core/framework/IAddonInstaller.h"
#include "game/core/state/Game.h"
#include "game/features/tutorials/ITutorialsProvider.h"

namespace Quillfen::Liftora {

namespace {
template <class Step> void ForEach(const Addons& addons, const Step& step) {
    for (const std::shared_ptr<IAddonInstaller>& each : addons) {
        IAddonInstaller& addon = *each;
        try {
            // An exception ends this add-on's step where it stands. What it had bound or placed
            // before the throw stays in effect.
            step(addon);
        } catch (...) {
            Debug::LogError("Error installing {0} addon. Exception details:\r\n{1}",
                            addon.Name().empty() ? DottedName(typeid(addon)) : std::string(addon.Name()),
                            engine::Describe(std::current_exception()));
        }
    }
}
}

void GameContextInstallersHolder::InstallApplication(Context& app) const {
    // A copy is sorted, because the other three steps keep the order the holder was given. The
    // highest priority comes first and equal ones keep their places: priorities 0, 5, 0 run as
    // second, first, third.
    Addons sorted = addons_;
    std::ranges::stable_sort(sorted, std::greater(), &IAddonInstaller::GetPriority);
    ForEach(sorted, [&](IAddonInstaller& addon) { addon.InstallApplication(app); });
}

void GameContextInstallersHolder::InstallGym(Context& gym) const {
    ForEach(addons_, [&](IAddonInstaller& addon) {
        addon.InstallSharedComponents(gym);
        // The mode comes from the gym's own container, so Game must be obtainable there before
        // this step.
        if (gym.Get<Game>().IsInMainMode())
            addon.InstallMainModeComponents(gym);
        else
            addon.InstallDemoModeComponents(gym);
        if (const std::string_view folder = addon.TutorialsFolder(); !folder.empty())
            gym.Get<ITutorialsProvider>().RegisterFolderToSearchForTutorials(std::string(folder));
    });
}

void GameContextInstallersHolder::InstallSceneObjects() const {
    ForEach(addons_, [](IAddonInstaller& addon) {
        const Shared<Json> file = Resources::Load<Json>("Installers/" + std::string(addon.Name()));
        // An add-on without a file places nothing. The return leaves only the lambda, and the loop
        // goes on.
        if (!file) return;
        SceneObjectInstaller installer;
        ReadJson(*file, installer);
        installer.Install();
    });
}

void GameContextInstallersHolder::PrepareLogic(Context& gym) const {
    ForEach(addons_, [&](IAddonInstaller& addon) { addon.Prepare(gym); });
}

}
