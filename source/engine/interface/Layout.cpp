#include "engine/interface/Layout.h"

#include "engine/interface/Canvas.h"

namespace engine {

namespace {
Layout* currentLayout = nullptr;
}

Layout::Layout() { currentLayout = this; }
Layout::~Layout() {
    if (currentLayout == this) currentLayout = nullptr;
}
Layout& Layout::Current() {
    if (!currentLayout) throw std::logic_error("nothing lays the interface out");
    return *currentLayout;
}

void Layout::Add(Canvas& canvas) { canvases_.emplace_back(&canvas); }

void Layout::Run() {
    std::erase(canvases_, nullptr);
    for (const Handle<Canvas>& canvas : canvases_)
        if (canvas->GetObject().IsActiveInScene()) canvas->Fit();
}

}
