/*  Components that fill their object's model or icon in the background, by the name of a recipe or an icon:

        {"recipe": "", "components": [{"is": "AddressableLazyView", "Reference": "treadmill"}]}

    A lazy view loads when it starts; a group view when it is told to, or when a controller stands beside it.  */
#pragma once

#include "engine/objects/Setting.h"
#include "engine/time/Task.h"
#include "game/Common.h"

namespace Quillfen::Liftora {

class AddressableBaseView : public Component {
public:
    Setting<std::string> id{this, "id"};
    Setting<std::string> reference{this, "Reference"};

    /*  A load that fails is a line in the log, and the object keeps what it shows.  */
    Task<> LoadAddressable();
    Task<> ForceLoad();

private:
    void OnDisabled() override { asset_ = nullptr; }
    Task<> LoadModel();
    Task<> LoadIcon();

    Shared<const void> asset_;
};

/*  With a spinnerTexture, that icon turns beside the object until the load is done. Nothing shipped uses it yet.  */
class AddressableLazyView : public AddressableBaseView {
public:
    Setting<std::string> spinnerTexture{this, "spinnerTexture"};

    Task<> Load();

private:
    void OnStart() override;
    void OnDestroyed() override { RemoveSpinner(); }
    void ShowSpinner();
    void RemoveSpinner();

    Handle<SceneObject> spinner_;
};

/*  Loads when it is told to, together with the others of its group. Nothing shipped uses it yet.  */
class AddressableGroupView : public AddressableBaseView {
public:
    Setting<std::string> groupCategory{this, "groupCategory"};

    void LoadAssetAsync() { LoadAddressable().Detach(); }
};

/*  Tells the group views beside it to load when it starts. Nothing shipped uses it yet.  */
class AddressableGroupController : public Component {
    void OnStart() override;
};

enum class AddressableType { LocalLazy, LocalGroup, NetworkLazy, NetworkGroup };

struct AddressableData {
    std::string id, name, addressableKey;
    AddressableType addressableType = AddressableType::LocalLazy;
    std::string groupCategory;
    static void Describe(RecordType& record);
};

/*  The catalogue of such content. Without its file it is empty. Nothing shipped uses it yet.  */
struct LocalAddressableDataBase {
    /*  The key of the first entry with that id; empty if there is none.  */
    static std::string GetLocalAddressableAsset(std::string_view id);
    static std::vector<AddressableData> GetGroup(std::string_view category);
};

}
