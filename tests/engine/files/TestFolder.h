/*  An empty folder for a test, gone at its end.  */
#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>

#include <stdlib.h>

namespace engine {

class TestFolder {
public:
    TestFolder() {
        /* mkdtemp writes the unique ending over the six X in place, so the name must be a
           changeable string. */
        std::string name = (std::filesystem::temp_directory_path() / "gym-XXXXXX").string();
        if (!mkdtemp(name.data())) throw std::runtime_error("no folder for the test");
        path_ = name;
    }
    /* A copy would remove the folder while the other still uses it. */
    TestFolder(const TestFolder&) = delete;
    ~TestFolder() {
        std::error_code ignored;
        /* With an error code it reports failure without throwing, which a destructor must not do. */
        std::filesystem::remove_all(path_, ignored);
    }
    const std::filesystem::path& Path() const { return path_; }
    std::filesystem::path operator/(std::string_view below) const { return path_ / below; }

private:
    std::filesystem::path path_;
};

}
