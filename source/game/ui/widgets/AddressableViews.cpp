/*
 * Loads a model or an icon into the object that a view stands on, in coroutines. LoadAddressable
 * picks the path by the component it finds; the lazy view runs it from OnStart with a spinner
 * around it, the group view when LoadAssetAsync is called. Apart from that, a catalogue is read
 * from a JSON resource and searched by id or category.
 */
#include "game/ui/widgets/AddressableViews.h"

#include "engine/Log.h"
#include "engine/drawing/Model.h"
#include "engine/drawing/ModelInstance.h"
#include "engine/files/Resources.h"
#include "engine/interface/widgets/Icon.h"
#include "engine/motion/Tween.h"
#include "engine/objects/World.h"
#include "engine/records/RecordType.h"
#include "game/core/framework/Debug.h"

namespace Quillfen::Liftora {

namespace {
// Each call builds its own vector, so a caller may cut it down, as GetGroup does.
std::vector<AddressableData> ReadAddressableCatalogue() {
    std::vector<AddressableData> entries;
    if (const auto file = Resources::Load<Json>("AddressableService/DataBase/LocalAssets")) ReadJson(*file, entries);
    return entries;
}
}

Task<> AddressableBaseView::LoadAddressable() {
    // The model is asked for first, so an object with both gets only its model loaded.
    if (GetObject().Get<ModelInstance>())
        co_await LoadModel();
    else if (GetObject().Get<Icon>())
        co_await LoadIcon();
    else
        Debug::LogError("AddressableLazyView: {0} failed to load. Have you attached renderer component?!",
                        GetObject().Name());
}

Task<> AddressableBaseView::LoadModel() {
    const std::string recipe = reference();
    const Loading<Model> loading = Resources::LoadInBackground<Model>(recipe);
    // The lambda refers to a local of this coroutine, which lives in its frame and so outlasts the
    // wait.
    co_await Until([&loading] { return loading.IsDone(); });
    // Looked up after the wait, as the object's components may have changed meanwhile.
    const auto model = GetObject().Get<ModelInstance>();
    if (!loading.Asset() || !model)
        co_return Debug::LogWarning("Failed to load asset for Addressable: {0}", GetObject().Name());
    // This shared reference keeps the asset alive until OnDisabled drops it.
    asset_ = loading.Asset();
    model->recipe.Set(recipe);
    model->Refresh();
    Log::Info("AddressableLazyView: {0} loaded!", GetObject().Name());
}

/*  An icon is made when it is first drawn, so only its name has to arrive.  */
Task<> AddressableBaseView::LoadIcon() {
    co_await NextFrame();
    if (Icon* const icon = GetObject().Get<Icon>()) icon->SetIcon(reference());
    Log::Info("AddressableLazyView: {0} loaded!", GetObject().Name());
}

Task<> AddressableBaseView::ForceLoad() {
    co_await LoadAddressable();
    Log::Info("AddressableLazyView: {0} Force Loaded!", GetObject().Name());
}

void AddressableLazyView::OnStart() {
    if (!spinnerTexture().empty()) ShowSpinner();
    Load().Detach();
}

Task<> AddressableLazyView::Load() {
    co_await LoadAddressable();
    // Reached after a failed load too, since LoadModel then logs and returns, so the spinner does
    // not turn on forever.
    RemoveSpinner();
}

void AddressableLazyView::ShowSpinner() {
    constexpr float secondsPerTurn = 1;
    SceneObject& spinner = World::Create("spinner", GetObject().Parent());
    spinner_ = &spinner;
    spinner.MakeRectangle();
    spinner.Add<Icon>().SetIcon(spinnerTexture());
    // A share of 0.25 turns it to 90 degrees. A full turn looks like none, so with linear easing
    // the restart does not show.
    const auto turn = [&spinner](float share) { spinner.transform.SetLocalAngles({0, 0, 360 * share}); };
    Tweens::Current().Start(&spinner, secondsPerTurn, [] {}, turn).With(Ease::Linear).Repeat(-1, Repeats::FromStart);
}

void AddressableLazyView::RemoveSpinner() {
    // Called after loading and on destruction; without a spinnerTexture there was no spinner to
    // remove.
    if (spinner_) spinner_->Destroy();
}

void AddressableGroupController::OnStart() {
    if (const auto view = GetObject().Get<AddressableGroupView>()) view->LoadAssetAsync();
}

void AddressableData::Describe(RecordType& record) {
    record.Field("Id", &AddressableData::id);
    record.Field("Name", &AddressableData::name);
    record.Field("AddressableKey", &AddressableData::addressableKey);
    record.Field("AddressableType", &AddressableData::addressableType);
    record.Field("GroupCategory", &AddressableData::groupCategory);
}

std::string LocalAddressableDataBase::GetLocalAddressableAsset(std::string_view id) {
    for (const AddressableData& entry : ReadAddressableCatalogue())
        if (entry.id == id) return entry.addressableKey;
    return {};
}

std::vector<AddressableData> LocalAddressableDataBase::GetGroup(std::string_view category) {
    std::vector<AddressableData> entries = ReadAddressableCatalogue();
    // The entries left keep their order; an unknown category leaves none.
    std::erase_if(entries, [category](const AddressableData& entry) { return entry.groupCategory != category; });
    return entries;
}

}
