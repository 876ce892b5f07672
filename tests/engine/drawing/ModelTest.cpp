/*
 * Checks how recipes become models: their meshes and bounds, their colours, their moving parts and
 * what is made of broken data. The fixture gives each test a library of its own, filled from the
 * recipe folder or through Make with recipes written in the test. Posing and painting write into
 * lists that the caller keeps, so the model itself stays the same.
 */
#include "engine/LogLines.h"
#include "engine/drawing/ModelLibrary.h"

using namespace engine;

namespace {
class Models : public testing::Test {
protected:
    LogLines log;
    ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};

    // The returned reference does not hold the model, so it is good only as long as the library
    // keeps it. Adding under a used name must replace the recipe, as the test of bad data uses one
    // name for all of its cases.
    const Model& Make(std::string_view recipe, std::string_view name = "thing") {
        models.Add(name, Json::Parse(recipe));
        return *models.Get(name);
    }
};

// The 1 as fourth part makes the shift of the matrix count and not only its turn.
Vector3 Moved(const Matrix& place, const Vector3& point) { return Vector3(place * Vector4(point, 1)); }
}

TEST_F(Models, RecipesGiveTheMeshesOfTheirDescription) {
    struct Case {
        const char* name; /* together they use every kind of shape */
        size_t triangles, coarse, feet;
        Vector3 least, most;
    };
    const Case cases[] = {
        {"exercise_bike", 1108, 618, 3, {-0.26f, 0, -0.67f}, {0.26f, 1.248f, 0.62f}},
        {"Storage_01", 392, 304, 0, {-0.438f, 0.118f, -0.037f}, {0.387f, 0.445f, 0.037f}},
        {"ski_trainer", 708, 448, 1, {-0.33f, 0, -0.56f}, {0.33f, 2.25f, 0.55f}},
        {"juice_bar", 6522, 4946, 1, {-6.2f, -0.05f, -6.2f}, {6.2f, 6.248f, 6.2f}},
    };
    models.AddFolder("look/world/recipes");
    for (const Case& one : cases) {
        const auto model = models.Get(one.name);
        // The list holds three corners for each triangle.
        EXPECT_EQ(model->fine.triangles.size() / 3, one.triangles) << one.name;
        EXPECT_EQ(model->coarse.triangles.size() / 3, one.coarse) << one.name;
        EXPECT_EQ(model->feet.size(), one.feet) << one.name;
        EXPECT_LT(glm::distance(model->bounds.least, one.least), 0.001f) << one.name;
        EXPECT_LT(glm::distance(model->bounds.most, one.most), 0.001f) << one.name;
    }
}

TEST_F(Models, APaintLeavesTheOtherHalfOfItsWallAlone) {
    constexpr float reach = 1.1f, brickOver = 0.15f;
    models.AddFolder("look/world/recipes");
    for (int paint = 0; paint < 20; ++paint) {
        const auto model = models.Get(Format("wall_{0:D2}", paint));
        const std::string outwards[] = {"left", "right"};
        // One bit for each part number. Vertices of hidden parts are skipped below; the others
        // must stay within 1.1 + 0.15 = 1.25 of the middle.
        const uint32_t hidden = model->Hidden(outwards);
        for (const Vertex& vertex : model->fine.vertices)
            if (!(hidden >> vertex.part & 1)) ASSERT_LT(std::abs(vertex.place.x), reach + brickOver) << model->name;
    }
}

TEST_F(Models, BadDataIsOneLineAndAPlainBox) {
    const char* const broken[] = {
        R"({"shapes": 3})",
        R"({"shapes": [{"blob": 1}]})",
        R"({"shapes": [{"box": [1, 2]}]})",
        R"({"shapes": [{"use": "nothing"}]})",
        R"({"shapes": [{"use": "itself"}]})",
        R"({"shapes": [{"ball": 1, "times": 900}]})",
        R"({"shapes": [{"pipe": [[0, 0, 0], [0, 0, 0], [0, 0, 0]]}]})",
    };
    constexpr size_t trianglesOfABox = 44;
    for (const char* recipe : broken) {
        // Cleared for each recipe, so that exactly one line must come from this one. The recipe
        // that uses "itself" is made under that very name and so would contain itself.
        log.lines.clear();
        EXPECT_EQ(Make(recipe, "itself").fine.triangles.size() / 3, trianglesOfABox) << recipe;
        EXPECT_EQ(log.lines.size(), 1u) << recipe;
    }
    log.lines.clear();
    EXPECT_EQ(models.Get("missing")->fine.triangles.size() / 3, trianglesOfABox);
    EXPECT_EQ(models.Get("missing"), models.Get("missing"));
    // Three requests leave one line, since the box made for the first is kept for the others.
    EXPECT_THAT(log.lines, testing::ElementsAre(testing::HasSubstr("missing")));
}

TEST_F(Models, PaintFindsItsSlotThroughOtherRecipes) {
    Make(R"({"slots": {"accent": "gold", "frame": "white"},
             "shapes": [{"ball": 1, "color": "accent"}, {"ball": 1, "color": "frame"}, {"ball": 1, "color": "mint"}]})",
         "inner");
    const Model& model = Make(R"({"slots": {"pad": "torso"},
        "shapes": [{"use": "inner", "paint": {"accent": "pad"}}, {"ball": 1, "color": "pad", "in": "seat"}]})");
    const auto color = [&](std::string_view name) { return *models.Colors().Find(name); };
    // The accent of the inner recipe is painted as pad and so becomes torso, while its frame keeps
    // white. Mint is no slot and stays as it is.
    EXPECT_THAT(model.colors, testing::ElementsAre(color("torso"), color("white"), color("mint"), color("torso")));

    std::vector<Vector4> painted = model.colors;
    // Frame is reached inside the inner recipe, although the outer one does not list it. Accent
    // has no effect any more, because pad has taken its place there.
    model.Paint(painted, {{"pad", "legs"}, {"frame", "steel"}, {"accent", "pink"}}, models.Colors());
    EXPECT_THAT(painted, testing::ElementsAre(color("legs"), color("steel"), color("mint"), color("legs")));
    // Limited to one part, so the first ball keeps legs although it has the same slot.
    model.Paint(painted, {{"pad", "arms"}}, models.Colors(), model.Part("seat"));
    EXPECT_THAT(painted, testing::ElementsAre(color("legs"), color("steel"), color("mint"), color("arms")));
}

TEST_F(Models, PartsMoveWithTheirCarriersAndHands) {
    const Model& model = Make(R"({"shapes": [{"ball": 0.1, "in": "pedal"}, {"ball": 0.1, "in": "bar"}],
        "parts": {"pedal": {"at": [0, 1, 1], "in": "crank"}, "crank": {"at": [0, 1, 0]},
                  "bar": {"at": [0, 2, 0], "follow": "hands", "cord": [0, 3, 0], "show": "work"}},
        "motions": {"work": [{"part": "crank", "turn": [360, 0, 0], "curve": "run"},
                             {"part": "pedal", "move": [0, 0, 0.4]}]}})");
    const Palms palms{{-0.5f, 1, 1}, {0.5f, 1, 1}};
    std::vector<Matrix> places;
    // Part numbers begin at 1 and the list of places at 0.
    const auto place = [&](std::string_view part) { return places[model.Part(part) - 1]; };

    // The pedal first moves from z = 1 to 1.2. The crank then turns it by 90 degrees around (0, 1,
    // 0), which brings it 1.2 below that point, to y = -0.2. The bar goes to the middle between
    // the palms, (0, 1, 1).
    model.Pose({.motion = "work", .phase = 0.25f, .works = true, .palms = &palms}, places);
    /*  A quarter turn brings the pedal down; it has moved half of its way along itself before.  */
    EXPECT_LT(glm::distance(Moved(place("pedal"), {0, 1, 1}), {0, -0.2f, 0}), 1e-5f);
    EXPECT_LT(glm::distance(Moved(place("bar"), {0, 2, 0}), {0, 1, 1}), 1e-5f);
    EXPECT_EQ(place("bar cord"), Matrix(1));
    model.Pose({}, places);
    EXPECT_EQ(place("pedal"), Matrix(1));

    // Here the part number is used as it is, without the 1 taken off for places.
    const auto bit = [&](std::string_view part) { return 1u << model.Part(part); };
    // Hiding a carrier hides what it carries, too.
    EXPECT_EQ(model.Hidden(model.Part("crank")), bit("crank") | bit("pedal"));
    // The bar shows only during work, and its cord, a part made along with it, follows.
    EXPECT_EQ(model.HiddenWhen(false), bit("bar") | bit("bar cord"));
    EXPECT_EQ(model.HiddenWhen(true), 0u);
}
