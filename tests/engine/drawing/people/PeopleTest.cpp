/*
 * Checks the meshes that People builds from a HumanoidLook: their size, outline, sharing, and what
 * happens when clothes or files are missing. The fixture catches the log, since a missing part
 * shows as a log line and a plain or empty result, not as an exception. Posed moves the vertices
 * by their joints on the processor, so that a test can measure a body as it stands.
 */
#include "engine/drawing/people/People.h"
#include "engine/LogLines.h"
#include "engine/drawing/ModelLibrary.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {
using Look = HumanoidLook;

class Peoples : public testing::Test {
protected:
    LogLines log;
    ModelLibrary models{Palette(Json::ReadFile("look/palette.json"))};
    // The comma adds the recipes to models before People gets it; models must therefore be
    // declared first.
    People people{"look/people", (models.AddFolder("look/world/recipes"), models)};
};

/*  Where the vertices of a mesh are in a pose, as the graphics device finds it.  */
Box Posed(const SkinnedMesh& mesh, const Pose& pose) {
    std::array<JointPose, jointCount> joints;
    WriteJoints(pose, joints);
    // The box starts inside out, so the first vertex sets both corners. This holds for bodies
    // within 9 units of the origin.
    Box box{Vector3(9), Vector3(-9)};
    for (const SkinnedVertex& vertex : mesh.vertices) {
        const JointPose& joint = joints[vertex.joint];
        // A turn and its negative are the same turn, but blending two of opposite sign would go
        // the long way round or cancel out.
        const Turn own = glm::dot(joint.own, joint.carrier) < 0 ? -joint.own : joint.own;
        // Weight 255 follows the joint itself and 0 its carrier; 51 gives 0.2 of the one and 0.8
        // of the other. The sum is no longer of unit length, hence the normalize.
        const Turn turn = glm::normalize(joint.carrier * (1 - vertex.weight / 255.0f) + own * (vertex.weight / 255.0f));
        box.Add(joint.place + turn * vertex.place);
    }
    return box;
}
}

TEST_F(Peoples, CollidersHaveTheSizeOfTheirDescription) {
    struct Case {
        Look look;
        size_t triangles;
        Vector3 least, most;
    };
    const Case cases[] = {
        {{Look::Gender::Male, Look::Race::White, Look::Mood::Good, Look::BodyType::Normal, 0, 0, 0},
         312 + 402 + 320,
         {-0.202f, 0, -0.188f},
         {0.202f, 1.666f, 0.178f}},
        {{Look::Gender::Female, Look::Race::Black, Look::Mood::Sad, Look::BodyType::Fat, 5, 25, 16},
         324 + 414 + 324,
         {-0.230f, 0, -0.212f},
         {0.230f, 1.658f, 0.212f}},
    };
    for (const Case& one : cases) {
        const auto mesh = people.MeshOf(one.look);
        // Three entries make a triangle: the first case has 1034 of them and so 3102 entries.
        EXPECT_EQ(mesh->triangles.size() / 3, one.triangles);
        EXPECT_LT(glm::distance(mesh->bounds.least, one.least), 0.001f);
        EXPECT_LT(glm::distance(mesh->bounds.most, one.most), 0.001f);
        // An unknown name still gives a clip to sample, and its pose must stand on the ground at
        // the height of the bounds.
        const Box standing = Posed(*mesh, people.Clips().Find("no such movement").Sample(0));
        EXPECT_NEAR(standing.most.y, one.most.y, 0.01f);
        EXPECT_NEAR(standing.least.y, 0, 0.01f);
    }
}

/*  Seen from the front, the outermost point changes with the direction; at a corner it stays for a while.  */
TEST_F(Peoples, TheOutlineOfAHeadHasNoCornersInAPortrait) {
    for (const uint8_t head : {0, 2, 6, 8}) {
        const auto mesh = people.MeshOf({.gender = Look::Gender::Male, .head = head}, People::Detail::Portrait);
        Vector2 last(0);
        for (int degrees = 0, since = 0; degrees <= 180; ++degrees) {
            const Vector2 direction(std::cos(float(degrees) * degree), std::sin(float(degrees) * degree));
            // Places are relative to their joint, as in Posed, so the search starts from the joint
            // of the head. The small margin keeps the first of several equally far vertices.
            Vector2 outermost(0);
            for (const SkinnedVertex& vertex : mesh->vertices)
                if (vertex.joint == uint8_t(Joint::Head) &&
                    glm::dot(Vector2(vertex.place) - outermost, direction) > 0.00001f)
                    outermost = vertex.place;
            if (glm::distance(outermost, last) > 0.0001f) since = degrees;
            last = outermost;
            // A vertex that becomes outermost at 30 degrees must have given way by 42. Moves of up
            // to 0.0001 count as staying.
            ASSERT_LT(degrees - since, 12) << "head " << int(head) << " at " << degrees << " degrees";
        }
    }
}

TEST_F(Peoples, EverythingInTheWardrobeCanBeWorn) {
    for (uint8_t i = 0; i < 32; ++i)
        for (uint8_t kind = 0; kind < 6; ++kind) {
            // The last three numbers repeat after 10, 32 and 17 rounds, so each of their values
            // occurs, though not each combination. For i = 17 and kind = 5 they are 7, 17 and 0.
            // The six kinds pair both genders with the three moods.
            const Look look{Look::Gender(kind % 2),       Look::Race(i % 2),
                            Look::Mood(kind % 3),         Look::BodyType((i + kind) % 3),
                            static_cast<uint8_t>(i % 10), i,
                            static_cast<uint8_t>(i % 17)};
            const auto mesh = people.MeshOf(look);
            EXPECT_LE(mesh->triangles.size() / 3, 1200u);
            EXPECT_LT(mesh->bounds.most.y, 1.85f);
        }
    // The message is only built on failure, so front() is not called on an empty list.
    EXPECT_TRUE(log.lines.empty()) << log.lines.front();
}

TEST_F(Peoples, MeshesAreSharedAndForgotten) {
    const Look zida = people.Find("zida");
    auto mesh = people.MeshOf(zida);
    EXPECT_EQ(people.MeshOf(zida), mesh);
    EXPECT_NE(people.MeshOf(zida, People::Detail::Portrait), mesh);
    const std::weak_ptr<const SkinnedMesh> old = mesh;
    mesh.reset();
    // People must not hold the mesh itself: with its last user gone it is freed.
    EXPECT_TRUE(old.expired());
}

TEST_F(Peoples, WhoWearsWhatIsNotThereIsDressedPlainly) {
    const auto plain = people.MeshOf({.head = 0, .torso = 0, .legs = 0});
    const auto strange = people.MeshOf({.head = 0, .torso = 200, .legs = 0});
    EXPECT_EQ(strange->triangles, plain->triangles);
    // One line for the unknown torso and none for the plain look. The count comes before Find, so
    // it leaves out what Find may log.
    EXPECT_EQ(log.lines.size(), 1u);
    EXPECT_EQ(people.Find("nobody"), Look());
}

TEST_F(Peoples, WithoutTheirFilesNobodyIsSeen) {
    People none("look/nowhere", models);
    // The mesh is empty but not null, so whoever draws it needs no check.
    EXPECT_TRUE(none.MeshOf(Look())->triangles.empty());
    none.Clips().Find("walk").Sample(0.5f);
    EXPECT_GE(log.lines.size(), 4u);
}
