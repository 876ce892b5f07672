/*  Templates, scenes and state machines name classes, settings, bindings, operations, actions and states. All of them
    are there, whatever the device.  */
#include "engine/LogLines.h"
#include "engine/files/Resources.h"
#include "engine/interface/Texts.h"
#include "engine/objects/Operation.h"
#include "engine/statemachine/MachineFiles.h"
#include "game/app/Application.h"
#include "game/core/localization/Loc.h"
#include "game/core/localization/LocalizationDataProviders.h"
#include "game/gym/world/EstateSource.h"

namespace Quillfen::Liftora {

namespace {

using namespace testing;

// Sets up an application with its texts loaded and gathers log lines, so that a test can demand
// silence. The log is declared before the application, so it is there while the application is
// built and outlives it.
class DataTest : public Test {
protected:
    DataTest() {
        Loc::Instance().Init(DataTablesLocalizationDataProvider());
        log.lines.clear(); // which language it has chosen
    }
    ~DataTest() override {
        // Folders, text source and localization outlive a single test, so they are put back here,
        // before the members are destroyed.
        Resources::SetFolders({});
        Texts::SetSource(nullptr);
        Loc::Instance() = Loc();
    }

    LogLines log;
    Application application{{}};
};

TEST_F(DataTest, WhatTemplatesAndScenesNameExists) {
    for (const Device device : {Device::Desktop, Device::Tablet, Device::Phone}) {
        TemplateReader reader;
        reader.AddFolder("look/interface/templates");
        reader.AddFolder("look/scenes");
        // The names are taken before the reader is moved into the loader.
        const std::vector<std::string> names = reader.Names();
        // Without this floor a wrong working directory would give no names, and the loop below
        // would pass without checking a thing.
        EXPECT_GT(names.size(), 300u);
        TemplateLoader templates(std::move(reader), device);
        // Colours and estate sources must be known before the first Get, since templates may refer
        // to them.
        templates.lookups.Give<const ColorNames>(application.style.colors);
        EstateSource::AddTo(templates, application.look, application.models);
        for (const std::string& name : names) templates.Get(name);
    }
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(DataTest, WhatMachinesNameExists) {
    const FilePath folder = "content/machines";
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        if (file.path().extension() != ".json") continue;
        // The machine's name is its path below the folder without the extension, so
        // content/machines/Race/Run.json would be Race/Run.
        const std::string path = relative(file.path(), folder).replace_extension().string();
        const Json machine = ReadMachine(path);
        if (!machine.Has("class")) continue; // the numbers of the race
        EXPECT_EQ(FindFaultOfMachine(machine), std::nullopt) << path;
        if (path.starts_with("Trees/") || path.starts_with("Race/")) continue; // plain machines, of a kind but no class
        const ClassType* const type = Classes::Find(machine["class"].Text());
        // This has to stop the test, because the type is dereferenced below.
        ASSERT_TRUE(type) << path;
        // The second element of a call names an operation, which is looked up on a sample object
        // of the machine's class.
        for (const Json& call : machine["film"]["calls"].Elements())
            EXPECT_TRUE(Operation::Find(*type->Sample(), call[1].Text())) << path << ": " << call[1].Text();
    }
    EXPECT_THAT(log.lines, IsEmpty());
}

}

}
