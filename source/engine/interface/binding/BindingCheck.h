/*  Looks for paths in a template that lead nowhere, with what the samples of classes tell. What cannot be known before
    the template is shown is left alone: classes that this program lacks, and view models around it.  */
#pragma once

#include <functional>
#include <string>

namespace engine {

class SceneObject;

class BindingCheck {
public:
    using Say = std::function<void(const SceneObject& where, const std::string& what)>;
    /*  Checks an object together with the cells of its lists.  */
    static void Run(const SceneObject& root, const Say& say);
};

}
