/*
 * Shows a template whose bindings are answered from a Json sample instead of from live view
 * models. The merged tree is read, filled from the sample and given cells for its lists. Then what
 * ties it to code is stripped and the rest is built and copied under the parent. While filling,
 * the view models in force form a stack of pointers, innermost last, which grows on the way down
 * the tree. file_ has to be set before Fill, because changes, cells and warnings refer to it.
 */
#include "engine/templates/SampleModel.h"

#include "engine/interface/Texts.h"
#include "engine/interface/binding/Binding.h"
#include "engine/objects/World.h"
#include "engine/templates/TemplateLoader.h"
#include "engine/values/Numbers.h"

namespace engine {

namespace {
/*  Follows a path from the innermost model, or one further out. None when it leads nowhere.  */
const Json* FollowSample(const BindingPath& path, const std::vector<const Json*>& models) {
    // path.out counts from the back: with three models, 1 means index 1. The check comes first
    // because the unsigned subtraction would wrap.
    const Json* at = path.out < models.size() ? models[models.size() - 1 - path.out] : nullptr;
    for (const std::string& name : path.names) {
        if (!at) break;
        // In a list the name is an index. One that is no number becomes SIZE_MAX, which fails the
        // size check and ends in null.
        const size_t place = at->IsList() ? ParseWhole<size_t>(name).value_or(SIZE_MAX) : 0;
        at = !at->IsList() ? at->Find(name) : place < at->Size() ? &(*at)[place] : nullptr;
    }
    return at;
}

/*  Words as a template writes them: a key, or "=" and the text itself.  */
Json SampleWords(const Json& value) {
    // "#Start" becomes the key "Start", while "Start" becomes "=Start".
    if (value.IsNumber()) return value;
    const std::string& text = value.Text();
    return text.starts_with('#') ? text.substr(1) : "=" + text;
}

// Unlike SampleWords this looks the key up at once, for places that need the finished text.
std::string SampleText(const Json& value) {
    if (value.IsNumber()) return Texts::Number(value.Number());
    const std::string& text = value.Text();
    return text.starts_with('#') ? Texts::Get(std::string_view(text).substr(1)) : text;
}

// Only children with a "toggle" are counted: for toggle, caption, toggle the places are 0 and 1.
template <class Call> void EachToggle(TemplateTree& group, const Call& call) {
    int place = 0;
    for (TemplateTree& child : group.children)
        if (Json* const toggle = child.members.Find("toggle")) call(*toggle, place++);
}
}

SceneObject* SampleModel::Show(std::string_view name, SceneObject& parent) {
    auto tree = templates_.reader_.Read(name, templates_.device_);
    if (!tree) return nullptr;
    file_ = templates_.reader_.PathOf(name);
    Fill(*tree, {&sample_}, true);
    // Fill needs the bindings and lists, so they can go only now, and must be gone before Build.
    Release(*tree);
    std::unique_ptr<SceneObject> made;
    templates_.Build(made, file_, std::move(*tree));
    SceneObject& shown = World::Copy(*made, &parent);
    shown.SetName(made->Name());
    return &shown;
}

// models comes by value, so a model pushed for this object reaches its children but not its
// siblings.
void SampleModel::Fill(TemplateTree& object, Models models, bool isRoot) {
    static const Json nothing;
    std::vector<Binding> bindings;
    for (const auto& [member, written] : object.members["bind"].Members()) {
        ReadJson(written, bindings.emplace_back());
        bindings.back().member = member;
    }
    // The inner model is pushed before the other bindings are read, as they are looked up in it. A
    // missing one still pushes a null, so that paths that count outwards keep their meaning.
    const auto inner = std::ranges::find(bindings, "model", &Binding::member);
    if (inner != bindings.end()) {
        const Json* const model = FollowSample(inner->from.front(), models);
        models.push_back(model ? model : &nothing);
    }
    for (const Binding& binding : bindings)
        if (auto value = ValueOf(binding, models)) object.members.Set(binding.member, std::move(*value));

    const std::string& alias = object.members["alias"].Text();
    const std::string name = "@" + (alias.empty() ? object.members["view"].Text() : alias);
    // Laid over the bound values, so the sample's changes win. The root answers to "@" whatever
    // its alias, and a name of just "@" elsewhere means neither alias nor view.
    if (const Json* const change = isRoot ? sample_.Find("@") : name == "@" ? nullptr : sample_.Find(name))
        templates_.reader_.Change(object, *change, file_, templates_.device_);
    if (!object.members["active"].Flag(true)) return;
    const bool hasToggles = object.members.Has("chosen");
    // With "chosen" 1, three toggles become false, true, false. This precedes the children, whose
    // own values may then differ. Afterwards the last toggle that is on decides "chosen".
    if (hasToggles) EachToggle(object, [&](Json& toggle, int place) { toggle = object.members["chosen"] == place; });
    for (TemplateTree& child : object.children) Fill(child, models, false);
    if (hasToggles) // code may have turned another one on
        EachToggle(object, [&](const Json& toggle, int place) {
            if (toggle.Flag()) object.members.Set("chosen", place);
        });
    // Cells come last because AddCells fills them itself; added earlier, the loop above would fill
    // them again.
    AddCells(object, models);
}

/*  The value as the member is written in a template; none to leave it as it is.  */
std::optional<Json> SampleModel::ValueOf(const Binding& binding, const Models& models) const {
    const std::string& member = binding.member;
    const bool isRead = !binding.IsCall() && member != "model" && member != "this";
    if (!isRead || member == "scroll") return std::nullopt; // standing still it looks the same
    std::vector<Json> values;
    for (const BindingPath& path : binding.from) {
        const Json* const value = FollowSample(path, models);
        values.push_back(value ? *value : Json());
        // A mapped binding goes on with null for a missing value; others warn and leave the member
        // as written.
        if (value || binding.IsMapped()) continue;
        templates_.Warn(file_ + ": the sample has no " + WriteJson(path).Text());
        return std::nullopt;
    }
    if (!binding.format.empty()) {
        std::vector<std::string> texts(values.size());
        std::ranges::transform(values, texts.begin(), SampleText);
        return "=" + binding.InFormat(texts);
    }
    const Json value = binding.Turned(values[0]).Plain();
    if (binding.IsMapped()) return value;
    if (member == "field") return SampleText(value);
    return member == "text" || member == "number" ? SampleWords(value) : value;
}

/*  An entry is a view model of its own. A number stands for so many empty ones.  */
void SampleModel::AddCells(TemplateTree& object, const Models& models) {
    static const Json empty = Json::Map();
    const Json templates = object.members["list"], items = object.members["items"];
    if (templates.IsNull()) return;
    const bool isList = items.IsList();
    // A list gives a cell for each entry, 3 gives three, another value that is not null gives one,
    // null none.
    const size_t count = isList             ? items.Size()
                         : items.IsNumber() ? static_cast<size_t>(items.Whole())
                                            : !items.IsNull();
    for (size_t place = 0; place < count; ++place) {
        const Json& entry = isList ? items[place] : items.IsMap() ? items : empty;
        Models inner = models;
        inner.push_back(&entry);
        // One template serves all entries if it is a text or has "use". Otherwise the list is a
        // map, and the entry's "class" picks from it.
        const bool isForAll = templates.IsText() || templates.Has("use");
        const Json& cell = isForAll ? templates : templates[entry["class"].Text()];
        auto made = ReadCell(cell);
        if (!made) continue;
        Fill(*made, std::move(inner), false);
        object.children.push_back(std::move(*made));
    }
}

std::optional<TemplateTree> SampleModel::ReadCell(const Json& cell) const {
    TemplateReader& reader = templates_.reader_;
    if (cell.IsText()) return reader.Read(cell.Text(), templates_.device_);
    return reader.Read(cell, file_, templates_.device_);
}

/*  Removes all that leads to the game.  */
void SampleModel::Release(TemplateTree& object) {
    for (const char* const member : {"bind", "wire", "components", "list", "items"}) object.members.Remove(member);
    for (TemplateTree& child : object.children) Release(child);
}

}
