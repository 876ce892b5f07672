/*
 * Finds template files by name and merges a template with those it uses into one tree for one
 * device. TemplateReader keeps the files and their parsed content; a TemplateMerger lives for a
 * single call and keeps the stack of open files and the place within the last one. An object
 * starts as the template it uses, then takes its own members, new children, "set" changes and
 * device variant, in that order, so later ones win. When a file's tree is complete, its paths by
 * name become relative paths by index, which still hold once the tree is put inside another.
 */
#include "engine/templates/TemplateReader.h"

#include "engine/Log.h"
#include "engine/files/Files.h"
#include "engine/templates/Members.h"
#include "engine/values/Texts.h"

#include <algorithm>

namespace engine {

namespace {
// Indexed by the value of Device, so the order must match it. These are also the members that hold
// the variants of an object.
constexpr std::string_view deviceNames[] = {"desktop", "tablet", "phone"};
// Members whose bindings are "two" ways when the file does not say.
constexpr std::string_view twoWays[] = {"toggle", "slider", "field", "chosen", "scrolled"};

bool IsOneOf(std::span<const std::string_view> names, std::string_view name) {
    return std::find(names.begin(), names.end(), name) != names.end();
}

/*  Maps by key, everything else as a whole, null takes away.  */
void Lay(Json& over, const Json& value) {
    // Only one level is merged: {"x": 1, "y": 2} under {"y": null, "z": 3} becomes {"x": 1, "z":
    // 3}, but a map inside "x" would be replaced whole.
    if (!over.IsMap() || !value.IsMap()) {
        over = value;
        return;
    }
    for (const auto& [name, each] : value.Members())
        if (each.IsNull())
            over.Remove(name);
        else
            over.Set(name, each);
}

/*  A map that is there after the call.  */
Json& MapIn(Json& members, std::string_view name) {
    Json* const found = members.Find(name);
    return found ? *found : members.Set(name, Json::Map());
}

/*  "={Have} / {Need}" becomes "={0} / {1}" with its two names.  */
Json SplitPattern(const std::string& pattern, Json& names) {
    std::string numbered;
    size_t at = 0;
    for (size_t open; (open = pattern.find('{', at)) != std::string::npos;) {
        const size_t close = pattern.find('}', open);
        if (close == std::string::npos) break;
        // The copied piece includes the opening brace, and at then rests on the closing one, which
        // begins the next piece. For the pattern above the first round yields "={0" and the second
        // "} / {1". A brace that is never closed stays as text.
        numbered += pattern.substr(at, open + 1 - at) + std::to_string(names.Size());
        names.Add(pattern.substr(open + 1, close - open - 1));
        at = close;
    }
    return numbered + pattern.substr(at);
}

/*  What the short form of a binding stands for.  */
Json LongBinding(std::string_view member, const Json& from) {
    if (from.IsNull()) return from;
    if (Members::Of(member).kinds & Members::Event) {
        if (from.IsMap()) return from;
        // ["Buy", 2] becomes {"call": "Buy", "with": 2}.
        Json call = Json::Map({{"call", from.IsList() ? from[0] : from}});
        if (from.Size() > 1) call.Set("with", from[1]);
        return call;
    }
    Json binding = from.IsMap() ? from : Json::Map({{"from", from}});
    if (!binding.Has("way")) binding.Set("way", IsOneOf(twoWays, member) ? "two" : "one");
    const Json source = binding["from"];
    // A list of names is already the long form. Below, a single text becomes one: "!Hidden" gives
    // "from" ["Hidden"] with "not" true, and "={Have}" gives "from" ["Have"] with "format" "={0}".
    if (source.IsList()) return binding;
    Json names = Json::List();
    if (source.Text().starts_with('=')) {
        binding.Set("format", SplitPattern(source.Text(), names));
    } else if (source.Text().starts_with('!')) {
        names.Add(source.Text().substr(1));
        binding.Set("not", true);
    } else {
        names.Add(source);
    }
    binding.Set("from", std::move(names));
    return binding;
}

using Way = std::vector<size_t>; /* numbers of children */

/*  A path that leads from one object to another: "@../0/2".  */
std::string Reference(const Way& from, const Way& to) {
    // The shared beginning of both ways is skipped. From 0,1 to 0,2 one number is common, which
    // gives "@../2"; from 1 to its own child 1,0 it gives "@./0". An object refers to itself as
    // "@.".
    const auto common =
        static_cast<size_t>(std::mismatch(from.begin(), from.end(), to.begin(), to.end()).first - from.begin());
    std::string reference = common == from.size() ? "@." : "@..";
    for (size_t up = common + 1; up < from.size(); ++up) reference += "/..";
    for (size_t down = common; down < to.size(); ++down) reference += "/" + std::to_string(to[down]);
    return reference;
}
}

/*  Reads one template with all that it uses.  */
class TemplateMerger {
public:
    TemplateMerger(TemplateReader& reader, Device device)
        : reader_(reader)
        , device_(deviceNames[static_cast<size_t>(device)]) {}

    std::optional<TemplateTree> Load(const std::string& name) {
        const auto found = reader_.files_.find(name);
        if (found == reader_.files_.end()) return Fault("no template \"" + name + "\""), std::nullopt;
        TemplateReader::File& file = found->second;
        // A file that is still open would be loaded without end. The same template may be used
        // twice side by side, as its path is popped after each load.
        if (std::find(open_.begin(), open_.end(), file.path) != open_.end())
            return Fault(name + " uses itself"), std::nullopt;
        const Json* const content = reader_.Content(file);
        return content ? std::optional(Load(*content, file.path, name)) : std::nullopt;
    }

    TemplateTree Load(const Json& content, const std::string& file, const std::string& name) {
        open_.push_back(file);
        // Places are counted within one file, so the outer one is put aside and restored.
        const std::string outer = std::exchange(place_, {});
        TemplateTree root = Build(content, name);
        Way way;
        // Must run before the tree is handed to a file that uses it, since paths start at this
        // file's root.
        Connect(root, root, way);
        place_ = outer;
        open_.pop_back();
        return root;
    }

    void Change(TemplateTree& object, const Json& members, const std::string& file) {
        open_.push_back(file);
        Merge(object, members);
        open_.pop_back();
    }

private:
    TemplateTree Build(const Json& source, const std::string& name = {}) {
        TemplateTree object;
        if (const std::string& use = source["use"].Text(); !use.empty()) {
            // This name remains if the template cannot be loaded; the object then consists of its
            // own members.
            object.name = use;
            if (auto used = Load(use)) object = std::move(*used); // which may have a name of its own
        }
        if (!name.empty()) object.name = name;
        Merge(object, source);
        return object;
    }

    /*  Lays the members of a file's object over one that stands already.  */
    void Merge(TemplateTree& object, const Json& source) {
        if (!source.IsMap()) return Fault("an object is expected, not " + source.Write().substr(0, 60));
        // Copied before the loop, so knobs that this source declares do not redirect the members
        // it takes now.
        const Json knobs = object.members["knobs"]; // those it came with
        for (const auto& [member, value] : source.Members()) Take(object, member, value, knobs);

        if (const Json& children = source["children"]; children.Size()) {
            // New children are appended, not matched with old ones by name. A "children" knob
            // moves them into an inner object; if that is not found, Find warns and they are left
            // out.
            TemplateTree* const inner = knobs.Has("children") ? Find(object, knobs["children"].Text()) : &object;
            for (const Json& child : children.Elements())
                Inside(child["name"].Text(child["use"].Text("Object")), [&] {
                    if (inner) inner->children.push_back(Build(child));
                });
        }
        // After the children, so that a path can reach those just added.
        for (const auto& [path, change] : source["set"].Members())
            if (TemplateTree* const part = Find(object, path))
                Inside(path, [&, &changes = change] { Merge(*part, changes); });
        // Last, so the variant wins. It is merged like an object and may have children and "set"
        // of its own.
        if (const Json* const variant = source.Find(device_)) Inside(device_, [&] { Merge(object, *variant); });
    }

    // The order of the cases matters: a member that is a knob goes to the inner objects and does
    // not reach this one.
    void Take(TemplateTree& object, std::string_view member, const Json& value, const Json& knobs) {
        if (IsOneOf(deviceNames, member) ||
            IsOneOf(std::array<std::string_view, 4>{"use", "set", "children", "about"}, member))
            return; // see Merge
        // [100, 40] becomes width 100 and height 40, and a single 50 serves for both. Each then
        // goes through Take again, so a knob for "width" still applies.
        if (member == "size") {
            Take(object, "width", value.IsList() ? value[0] : value, knobs);
            Take(object, "height", value.IsList() ? value[1] : value, knobs);
        } else if (const Json* const knob = knobs.Find(member)) {
            Turn(object, *knob, member, [&](TemplateTree& part, std::string_view inner) {
                // Merged rather than set, so that the knobs of the inner object work in turn.
                Merge(part, Json::Map({{std::string(inner), value}}));
            });
        } else if (value.IsNull()) {
            // Stands before "bind", "wire" and "components", so null there drops all that was
            // gathered under them.
            object.members.Remove(member);
        } else if (member == "name") {
            object.name = value.Text();
        } else if (member == "bind") {
            for (const auto& [bound, from] : value.Members()) Bind(object, bound, from);
        } else if (member == "wire") {
            Wire(object, value);
        } else if (member == "components") {
            for (const Json& component : value.Elements()) AddComponent(object, component);
        } else if (!Members::Of(member).StandsInObjects()) {
            Fault("unknown member \"" + std::string(member) + "\"");
        } else if (Json* const old = object.members.Find(member)) {
            Lay(*old, value);
        } else {
            object.members.Set(member, value);
        }
    }

    /*  Calls for each object and member that a knob turns: "Caption:text", or a list of such texts.  */
    template <class Call> void Turn(TemplateTree& object, const Json& knob, std::string_view member, const Call& call) {
        if (knob.IsList()) {
            for (const Json& each : knob.Elements()) Turn(object, each, member, call);
            return;
        }
        // "Caption:text" turns "text" of the child Caption. Without a colon the member keeps its
        // name, and with nothing before the colon the object itself is meant.
        const std::string_view target = knob.Text();
        const size_t colon = target.find(':');
        if (TemplateTree* const part = Find(object, target.substr(0, colon)))
            call(*part, colon == std::string_view::npos ? member : target.substr(colon + 1));
    }

    void Bind(TemplateTree& object, std::string_view member, const Json& from) {
        if (const Json* const knob = object.members["knobs"].Find(member)) {
            // Copied, since Bind may add a "bind" map to this same object while Turn is still
            // walking the knob.
            const Json turned = *knob;
            return Turn(object, turned, member,
                        [&](TemplateTree& part, std::string_view inner) { Bind(part, inner, from); });
        }
        if (!(Members::Of(member).kinds & Members::Bound))
            return Fault("\"" + std::string(member) + "\" cannot be bound");
        // Bindings add up by member across the templates used; null takes one away.
        Json& bound = MapIn(object.members, "bind");
        if (from.IsNull())
            bound.Remove(member);
        else
            bound.Set(member, LongBinding(member, from));
    }

    /*  Events with their calls: ["Panel/List", "Show", 2], or a list of such lists.  */
    void Wire(TemplateTree& object, const Json& events) {
        Json& wired = MapIn(object.members, "wire");
        for (const auto& [event, calls] : events.Members())
            if (calls.IsNull())
                wired.Remove(event);
            else
                wired.Set(event, calls[0].IsList() ? calls : Json::List({calls}));
    }

    /*  One whose class is there already lays its settings over that one.  */
    void AddComponent(TemplateTree& object, Json component) {
        // The component is a copy, because its short bindings are written out in place. Since "is"
        // decides the match, a class stands once in an object. Lay merges one level, so a new
        // "bind" replaces the old one whole.
        if (component["is"].Text().empty()) return Fault("a component without \"is\"");
        if (Json* const bound = component.Find("bind"); bound && bound->IsMap())
            for (auto& [setting, from] : bound->Members()) from = LongBinding(setting, from);
        if (!object.members.Has("components")) object.members.Set("components", Json::List());
        Json::Items& components = object.members.Find("components")->Elements();
        const auto same = std::find_if(components.begin(), components.end(),
                                       [&](const Json& each) { return each["is"] == component["is"]; });
        if (same == components.end())
            components.push_back(std::move(component));
        else
            Lay(*same, component);
    }

    // References: paths in a file start at its root.

    void Connect(TemplateTree& object, const TemplateTree& root, Way& way) {
        // Bindings are left out, as their texts name members of view models and not objects.
        if (Json* const components = object.members.Find("components"))
            for (Json& component : components->Elements())
                for (auto& [setting, value] : component.Members())
                    if (setting != "bind") Connect(value, root, way);
        // The first element of a call is a path even without "@". One that starts with "@" was
        // connected when its own file was loaded.
        if (Json* const wired = object.members.Find("wire"))
            for (auto& [event, calls] : wired->Members())
                for (Json& call : calls.Elements())
                    if (call.IsList() && !call[0].Text().starts_with('@'))
                        call.Elements()[0] = Refer(root, call[0].Text(), way);
        for (size_t at = 0; at < object.children.size(); ++at) {
            // way holds the child numbers from the root to the object at hand, so each push needs
            // its pop.
            way.push_back(at);
            Inside(object.children[at].name, [&] { Connect(object.children[at], root, way); });
            way.pop_back();
        }
    }

    void Connect(Json& value, const TemplateTree& root, const Way& way) {
        if (value.IsList())
            for (Json& each : value.Elements()) Connect(each, root, way);
        else if (value.IsMap())
            for (auto& [name, each] : value.Members()) Connect(each, root, way);
        else if (value.Text().starts_with('@') && !value.Text().starts_with("@."))
            value = Refer(root, value.Text().substr(1), way);
    }

    Json Refer(const TemplateTree& root, std::string_view path, const Way& from) {
        Way to;
        // Null for a path that leads nowhere, of which Find has warned.
        return Find(root, path, &to) ? Json(Reference(from, to)) : Json();
    }

    // An empty path gives the object itself, and among children of the same name the first is
    // taken. way, if given, collects their numbers. The pointer lies inside a vector of children,
    // so it holds only until that vector grows.
    template <class Tree> Tree* Find(Tree& object, std::string_view path, Way* way = nullptr) {
        Tree* found = &object;
        for (std::string_view rest = path; !rest.empty();) {
            const std::string_view name = rest.substr(0, rest.find('/'));
            // The last name has no slash after it, and the minimum keeps the prefix from exceeding
            // what is left.
            rest.remove_prefix(std::min(rest.size(), name.size() + 1));
            const auto child = std::find_if(found->children.begin(), found->children.end(),
                                            [name](const TemplateTree& each) { return each.name == name; });
            if (child == found->children.end())
                return Fault("no object \"" + std::string(path) + "\" in " + object.name), nullptr;
            if (way) way->push_back(static_cast<size_t>(child - found->children.begin()));
            found = &*child;
        }
        return found;
    }

    // What is wrong, and where.

    template <class Call> void Inside(std::string_view part, const Call& call) {
        // Inside "Panel", the part "List" makes "Panel/List"; cutting back to the old length
        // undoes both the name and the slash.
        const size_t length = place_.size();
        if (length) place_ += '/';
        place_ += part;
        call();
        place_.resize(length);
    }

    void Fault(const std::string& what) {
        const std::string where = open_.empty() ? "" : open_.back() + (place_.empty() ? ": " : ", " + place_ + ": ");
        reader_.Warn(where + what);
    }

    TemplateReader& reader_;
    const std::string_view device_;
    std::vector<std::string> open_; /* files, each used by the one before */
    std::string place_;             /* in the last of them */
};

void TemplateReader::AddFolder(const std::filesystem::path& folder) {
    std::error_code fault;
    std::vector<std::filesystem::path> paths;
    // Faults end the walk instead of throwing, and the paths found until then are still added.
    // Folders named "samples" are skipped, since a sample may bear the name of its template and
    // would collide with it.
    for (auto each = std::filesystem::recursive_directory_iterator(folder, fault); !fault && each != end(each);
         each.increment(fault))
        if (each->path().filename() == "samples")
            each.disable_recursion_pending();
        else if (each->path().extension() == ".json")
            paths.push_back(each->path());
    if (fault) Warn(folder.string() + " cannot be read: " + fault.message());
    // A directory is walked in no certain order. Sorting settles which of two files with the same
    // name comes first and so wins.
    std::sort(paths.begin(), paths.end());
    for (const std::filesystem::path& path : paths) AddFile({path.string(), std::nullopt});
}

void TemplateReader::Add(const std::string& file, std::string_view text) {
    try {
        // Parsed at once, so a text with errors takes no name, unlike a file from a folder, which
        // is read when first needed.
        AddFile({file, Json::Parse(text)});
    } catch (const JsonError& error) { Warn(file + " cannot be read: " + error.what()); }
}

void TemplateReader::AddFile(File file) {
    // The name is the file name without folder and extension: "windows/Shop.json" is "Shop". Names
    // must therefore be unique across folders, and a later file of the same name is dropped.
    const std::string name = std::filesystem::path(file.path).stem().string();
    const auto& [place, isNew] = files_.try_emplace(name, file);
    if (!isNew) Warn(file.path + ": there is a template " + name + " already, in " + place->second.path);
}

const Json* TemplateReader::Content(File& file) {
    // A file is tried once. Its content stays in the entry, where the returned pointer leads, and
    // a failure is remembered so that it is not read again.
    if (file.content || file.isBad) return file.content ? &*file.content : nullptr;
    try {
        const auto text = ReadText(file.path);
        if (!text) throw FileError("it is gone");
        file.content = Json::Parse(*text);
        return &*file.content;
    } catch (const std::exception& error) {
        file.isBad = true;
        Warn(file.path + " cannot be read: " + error.what());
        return nullptr;
    }
}

std::string TemplateReader::PathOf(std::string_view name) const {
    const auto found = files_.find(std::string(name));
    return found == files_.end() ? std::string() : found->second.path;
}

std::vector<std::string> TemplateReader::Names(std::string_view folder) const {
    std::vector<std::string> names;
    // Only the innermost folder counts: "interface/windows/Shop.json" is found under "windows",
    // not under "interface". An empty folder gives every name.
    for (const auto& [name, file] : files_)
        if (folder.empty() ||
            IsSameWithoutCase(std::filesystem::path(file.path).parent_path().filename().string(), folder))
            names.push_back(name);
    std::sort(names.begin(), names.end());
    return names;
}

std::optional<TemplateTree> TemplateReader::Read(std::string_view name, Device device) {
    return TemplateMerger(*this, device).Load(std::string(name));
}

TemplateTree TemplateReader::Read(const Json& object, std::string_view file, Device device) {
    // Without a name the object keeps that of the template it uses, or its own. The file serves
    // for warnings and counts as open, so the object cannot use the template of that file.
    return TemplateMerger(*this, device).Load(object, std::string(file), {});
}

void TemplateReader::Change(TemplateTree& object, const Json& members, const std::string& file, Device device) {
    TemplateMerger(*this, device).Change(object, members, file);
}

void TemplateReader::Warn(const std::string& line) {
    // Each line is logged once, however often the same template is read.
    if (said_.insert(line).second) Log::Warning("[Templates] {0}", line);
}

}
