/*  Everything that ships with the game, by its path below the resource folders and without its ending: "BalanceTables/
    Equipment" is content/BalanceTables/Equipment.csv, "interface/tokens" is look/interface/tokens.json.

        const Shared<Json> tokens = Resources::Load<Json>("interface/tokens");  // none: there is no such document
        for (const auto& [name, text] : Resources::LoadAll<std::string>("BalanceTables")) …  // sorted by name
        Resources::LoadInBackground<Portrait>(this, path, [this](Shared<Portrait> portrait) { … });

    The same path gives the same thing to everybody who holds it, so nobody changes it. Texts, bytes and documents are
    known from the start; whoever makes something else of a file adds the kind once:

        Resources::AddKind<Sound>({".json"}, [](const ResourceFile& file) { return ReadSound(file.Document()); });

    A file that cannot be read is one line in the log, and none.  */
#pragma once

#include "engine/files/Files.h"
#include "engine/objects/Object.h"
#include "engine/records/Json.h"

#include <functional>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/*  The last part of a resource's path.  */
inline std::string_view NameIn(std::string_view path) { return path.substr(path.rfind('/') + 1); }

/*  The file from which an asset is made.  */
struct ResourceFile {
    std::string path; /* below the resource folders, without the ending */
    FilePath file;

    std::string_view Name() const { return NameIn(path); }
    std::string Text() const;
    Json Document() const;
};

/*  A load in the background. It keeps its asset alive until it is released.  */
template <class T> class Loading;

class Resources {
public:
    /*  Where resources lie. What an earlier folder has hides the same path in a later one. Forgets all that was
        loaded.  */
    static void SetFolders(std::vector<FilePath> folders);
    /*  Goes up with every SetFolders, so that caches know when they are stale.  */
    static uint32_t Version();
    /*  Looks for the named folders, side by side: in `said`, else beside the program or in a folder above
        it. None when they are nowhere.  */
    static std::vector<FilePath> FindFolders(const std::vector<std::string>& names, const FilePath& said = {});

    /*  When a kind is expensive to make, what nobody uses stays until UnloadUnused.  */
    enum class Unused { Forget, Keep };
    template <class T>
    static void AddKind(std::vector<std::string> endings, std::function<Shared<T>(const ResourceFile&)> make,
                        Unused unused = Unused::Keep) {
        AddKind(KeyOf<T>(), {std::move(endings), std::move(make), unused});
    }

    /*  Serves a kind from a library of its own instead of from files, as for templates. An empty one removes it.  */
    template <class T> struct Library {
        std::function<Shared<T>(std::string_view path)> find;
        std::function<std::vector<std::string>(std::string_view folder)> list; /* paths */
    };
    template <class T> static void SetLibrary(Library<T> library) {
        AddKind(KeyOf<T>(), {{}, {}, Unused::Forget, std::move(library.find), std::move(library.list)});
    }

    template <class T> static Shared<T> Load(std::string_view path) {
        return std::static_pointer_cast<T>(Load(KeyOf<T>(), path));
    }
    template <class T> static bool Has(std::string_view path) { return Has(KeyOf<T>(), path); }

    template <class T> struct Named {
        std::string name;
        Shared<T> asset;
    };
    /*  A whole folder with all below it. Names are the last parts of the paths; equal ones follow their paths.  */
    template <class T> static std::vector<Named<T>> LoadAll(std::string_view folder) {
        std::vector<Named<T>> all;
        for (const std::string& path : PathsIn(KeyOf<T>(), folder))
            if (Shared<T> asset = Load<T>(path)) all.push_back({std::string(NameIn(path)), std::move(asset)});
        return all;
    }

    /*  Calls back once, in a later frame, with none for what is missing. With an owner: only while it lives.  */
    template <class T>
    static Loading<T> LoadInBackground(std::string_view path, std::function<void(Shared<T>)> done = {});
    template <class T, class Done>
    static Loading<T> LoadInBackground(const Object* owner, std::string_view path, Done done) {
        return LoadInBackground<T>(path, [owner = LifeRef(owner), done = std::move(done)](Shared<T> asset) {
            if (owner.Get()) done(std::move(asset));
        });
    }
    /*  A step of the frame: serves the loads asked for before this call, at least one, until the seconds are spent.  */
    static void Deliver(double seconds = std::numeric_limits<double>::infinity());

    /*  Frees what nobody holds any more.  */
    static void UnloadUnused();

private:
    template <class T> friend class Loading;
    using Asset = Shared<void>;
    struct Kind {
        std::vector<std::string> endings; /* the earlier one wins */
        std::function<Asset(const ResourceFile&)> make;
        Unused unused;
        std::function<Asset(std::string_view path)> find = {}; /* of a library, in place of the folders */
        std::function<std::vector<std::string>(std::string_view folder)> list = {};
    };
    struct Request {
        TypeKey kind;
        std::string path;
        std::function<void(Asset)> done;
        Asset asset;
        bool isDone = false, isReleased = false;
    };
    struct State;

    static State& Present();
    static void AddKind(TypeKey key, Kind kind);
    static Asset Load(TypeKey kind, std::string_view path);
    static bool Has(TypeKey kind, std::string_view path);
    static std::vector<std::string> PathsIn(TypeKey kind, std::string_view folder);
    static Shared<Request> Ask(TypeKey kind, std::string_view path, std::function<void(Asset)> done);
};

template <class T> class Loading {
public:
    Loading() = default;

    bool IsDone() const { return request_ && request_->isDone; }
    float Progress() const { return IsDone() ? 1 : 0; }
    /*  None until it is done, and when there is nothing of that path and kind.  */
    Shared<T> Asset() const { return request_ ? std::static_pointer_cast<T>(request_->asset) : nullptr; }
    /*  Drops the asset, or cancels the load: nobody is called back any more.  */
    void Release() {
        if (request_) request_->isReleased = true;
        request_.reset();
    }

private:
    friend class Resources;
    explicit Loading(Shared<Resources::Request> request)
        : request_(std::move(request)) {}
    Shared<Resources::Request> request_;
};

template <class T> Loading<T> Resources::LoadInBackground(std::string_view path, std::function<void(Shared<T>)> done) {
    if (!done) return Loading<T>(Ask(KeyOf<T>(), path, {}));
    return Loading<T>(
        Ask(KeyOf<T>(), path, [done = std::move(done)](Asset asset) { done(std::static_pointer_cast<T>(asset)); }));
}

}
