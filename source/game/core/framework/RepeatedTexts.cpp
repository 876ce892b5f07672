#include "game/core/framework/RepeatedTexts.h"

#include <algorithm>

namespace Quillfen::Liftora {

namespace {
/*  These may come as often as they like.  */
constexpr std::string_view exceptions[] = {"WriteSaveCommand", "CompleteStep.", "Loading step ", "CreatePortraitAsync",
                                           "Save was not performed"};
constexpr size_t mostTexts = 51;
constexpr size_t mostFrames = 10;
constexpr int firstSuspicious = 11;
constexpr float tooOften = 0.4f; /* times a frame */
}

std::optional<RepeatedTexts::Report> RepeatedTexts::Count(std::string_view text, std::optional<int64_t> frame) {
    const auto isIn = [text](std::string_view part) { return text.find(part) != std::string_view::npos; };
    if (std::any_of(std::begin(exceptions), std::end(exceptions), isIn)) return {};

    const auto found =
        std::find_if(known_.begin(), known_.end(), [text](const Known& known) { return known.text == text; });
    if (found != known_.end()) return CountAgain(*found, frame);
    if (!frame) return {};
    if (known_.size() >= mostTexts) known_.erase(known_.begin());
    known_.push_back({.text = std::string(text), .frames = {*frame}});
    return {};
}

std::optional<RepeatedTexts::Report> RepeatedTexts::CountAgain(Known& known, std::optional<int64_t> frame) {
    ++known.count;
    if (!frame) return {};
    known.frames.push_back(*frame);
    if (known.frames.size() > mostFrames) known.frames.pop_front();
    if (known.count < firstSuspicious || known.isReported) return {};

    const int64_t first = known.frames.front();
    const float perFrame = static_cast<float>(known.frames.size()) / static_cast<float>(*frame - first + 1);
    if (perFrame < tooOften) return {};
    known.isReported = true;
    return Report{perFrame, first, *frame};
}

}
