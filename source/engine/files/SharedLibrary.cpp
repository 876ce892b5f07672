/*
 * Opens the library by name with each lookup; dlopen returns the same handle for one that is
 * already loaded.
 */
#include "engine/files/SharedLibrary.h"

#include <dlfcn.h>

#include <stdexcept>

namespace engine {

bool SharedLibrary::IsThere() const { return dlopen(name_, RTLD_NOW); }

void* SharedLibrary::Find(const char* function) const {
    void* const library = dlopen(name_, RTLD_NOW);
    void* const found = library ? dlsym(library, function) : nullptr;
    if (!found) throw std::runtime_error(dlerror());
    return found;
}

}
