#include "engine/templates/SampleModel.h"

#include "engine/interface/Texts.h"
#include "engine/objects/Value.h"
#include "engine/values/Numbers.h"

namespace engine {

namespace {
/*  "A.0.B" from the innermost model; "^.A" from the one around it. None when it leads nowhere.  */
const Json* FollowSample(std::string_view path, const std::vector<const Json*>& models) {
    size_t model = models.size() - 1;
    while (path.starts_with("^.") && model > 0) {
        path.remove_prefix(2);
        --model;
    }
    const Json* at = models[model];
    while (at && !path.empty()) {
        const std::string_view name = path.substr(0, path.find('.'));
        path.remove_prefix(std::min(path.size(), name.size() + 1));
        const size_t index = at->IsList() ? ParseWhole<size_t>(name).value_or(SIZE_MAX) : 0;
        at = !at->IsList() ? at->Find(name) : index < at->Size() ? &(*at)[index] : nullptr;
    }
    return at;
}

/*  As a template writes it: a key, or "=" and the text itself.  */
Json WordsOf(const Json& value) {
    if (value.IsNumber()) return value;
    const std::string& text = value.Text();
    return text.starts_with('#') ? text.substr(1) : "=" + text;
}

std::string TextOf(const Json& value) {
    if (value.IsNumber()) return Texts::Number(value.Number());
    const std::string& text = value.Text();
    return text.starts_with('#') ? Texts::Get(std::string_view(text).substr(1)) : text;
}

bool IsOneOf(const Json& value, const Json& expected) {
    if (!expected.IsList()) return value == expected;
    const Json::Items& all = expected.Elements();
    return std::find(all.begin(), all.end(), value) != all.end();
}

std::string Formatted(const std::string& format, const Json::Items& values) {
    std::vector<std::string> texts;
    for (const Json& value : values) texts.push_back(TextOf(value));
    const std::vector<Argument> arguments(texts.begin(), texts.end());
    return FormatList(format.starts_with('=') ? format.substr(1) : Texts::Get(format), arguments);
}

const Json& Mapped(const Json& value, const Json& map) {
    const Json* const found = map.Find(value.IsText() ? value.Text() : value.Write());
    return found ? *found : map["*"];
}
}

std::optional<TemplateTree> SampleModel::Fill(std::string_view name) {
    auto root = templates_.Read(name, device_);
    if (!root) return root;
    file_ = templates_.PathOf(name);
    Fill(*root, {&sample_}, true);
    Release(*root);
    return root;
}

void SampleModel::Fill(TemplateTree& object, Models models, bool isRoot) {
    static const Json nothing;
    const Json bindings = object.members["bind"];
    if (const Json* const inner = bindings.Find("model")) {
        const Json* const model = FollowSample((*inner)["from"][0].Text(), models);
        models.push_back(model ? model : &nothing);
    }
    for (const auto& [member, binding] : bindings.Members())
        if (auto value = ValueOf(member, binding, models)) object.members.Set(member, std::move(*value));

    const std::string alias = object.members["alias"].Text(object.members["view"].Text("?"));
    if (const Json* const change = sample_.Find(isRoot ? "@" : "@" + alias))
        templates_.Change(object, *change, file_, device_);
    if (!object.members["active"].Flag(true)) return;
    for (TemplateTree& child : object.children) Fill(child, models, false);
    AddCells(object, models);
}

/*  As the member is written in a template; none to leave it as it is.  */
std::optional<Json> SampleModel::ValueOf(std::string_view member, const Json& binding, const Models& models) const {
    const bool isRead = binding.Has("from") && member != "model" && member != "this";
    if (!isRead || member == "scroll") return std::nullopt; // standing still it looks the same
    Json::Items values;
    for (const Json& path : binding["from"].Elements()) {
        const Json* const value = FollowSample(path.Text(), models);
        if (!value && !binding.Has("map")) {
            templates_.Warn(file_ + ": the sample has no " + path.Text());
            return std::nullopt;
        }
        values.push_back(value ? *value : Json());
    }
    if (const std::string& format = binding["format"].Text(); !format.empty()) return "=" + Formatted(format, values);
    Json value = binding.Has("map") ? Mapped(values[0], binding["map"]) : values[0];
    if (binding.Has("is")) value = IsOneOf(value, binding["is"]);
    if (binding["not"].Flag()) value = !Value(value).IsTrue();
    if (binding.Has("map")) return value;
    if (member == "field") return TextOf(value);
    return member == "text" || member == "number" ? WordsOf(value) : value;
}

/*  An entry is a view model of its own. A number stands for so many empty ones.  */
void SampleModel::AddCells(TemplateTree& object, const Models& models) {
    static const Json empty = Json::Map();
    const Json templates = object.members["list"], items = object.members["items"];
    if (templates.IsNull()) return;
    const bool isList = items.IsList();
    const size_t count = isList             ? items.Size()
                         : items.IsNumber() ? static_cast<size_t>(items.Whole())
                                            : !items.IsNull();
    for (size_t place = 0; place < count; ++place) {
        const Json& entry = isList ? items[place] : items.IsMap() ? items : empty;
        Models inner = models;
        inner.push_back(&entry);
        const bool isForAll = templates.IsText() || templates.Has("use");
        const Json& cell = isForAll ? templates : templates[entry["class"].Text()];
        auto made = cell.IsText() ? templates_.Read(cell.Text(), device_) : templates_.Read(cell, file_, device_);
        if (!made) continue;
        Fill(*made, std::move(inner), false);
        object.children.push_back(std::move(*made));
    }
}

void SampleModel::Release(TemplateTree& object) {
    for (const char* const member : {"bind", "wire", "components", "list", "items"}) object.members.Remove(member);
    for (TemplateTree& child : object.children) Release(child);
}

}
