/*  From the files of templates to trees of objects with plain members: what a template uses is laid together, its knobs
    are turned, its parts changed, the members for other devices left out.

        TemplateReader reader;
        reader.AddFolder("look/interface/templates");
        if (const auto window = reader.Read("UnlockWindow", Device::Phone)) …

    look/interface/templates/format.md says how files are written. What stands there wrongly gives one log line with the
    file and the place in it, and the rest goes on.  */
#pragma once

#include "engine/interface/Screen.h"
#include "engine/records/Json.h"

#include <filesystem>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {

/*  An object as its file and all that it uses want it. Of the members that need more than their value, "components" is
    a list of {"is", settings, "bind"}, "bind" and "wire" are in their long forms. A reference to another object of the
    tree leads there from the object that has it, over the numbers of children: "@../0/2", and "@." for itself.  */
struct TemplateTree {
    std::string name = "Object";
    Json members = Json::Map();
    std::vector<TemplateTree> children;
};

class TemplateReader {
public:
    /*  All files in the folder and below it; "samples" hold data to show templates with, and are none.  */
    void AddFolder(const std::filesystem::path& folder);
    /*  One file by its content; its name without the ending is the template's.  */
    void Add(const std::string& file, std::string_view text);

    bool Has(std::string_view name) const { return files_.contains(std::string(name)); }
    /*  The path is empty for an unknown template.  */
    std::string PathOf(std::string_view name) const;
    /*  The sorted names of all templates, or of those in a folder of that name.  */
    std::vector<std::string> Names(std::string_view folder = {}) const;
    /*  None, with a log line, when there is no such template or its file cannot be read.  */
    std::optional<TemplateTree> Read(std::string_view name, Device device);
    /*  An object that stands inside another file, such as the cell of a list.  */
    TemplateTree Read(const Json& object, std::string_view file, Device device);

    /*  Lays members over an object as "set" does, knobs and all. The file is the one in which they stand.  */
    void Change(TemplateTree& object, const Json& members, const std::string& file, Device device);

    /*  Logs what is wrong with a template, once.  */
    void Warn(const std::string& line);

private:
    friend class TemplateMerger;
    struct File {
        std::string path;
        std::optional<Json> content; /* none before it has been read */
        bool isBad = false;
    };
    const Json* Content(File& file);
    void AddFile(File file);

    std::unordered_map<std::string, File> files_;
    std::set<std::string> said_;
};

}
