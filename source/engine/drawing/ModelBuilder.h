/*  Turns a recipe into a model: puts its shapes and those of the recipes that it uses into one mesh, finds out which
    paint reaches which vertex, and where the thing touches the floor.  */
#pragma once

#include "engine/drawing/Model.h"
#include "engine/drawing/Surface.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Json;
class ModelLibrary;

class ModelBuilder {
public:
    explicit ModelBuilder(ModelLibrary& library)
        : library_(library) {}

    /*  A plain box when the recipe is missing or cannot be read.  */
    Model Build(std::string_view name);

private:
    /*  A colour as the vertices need it: what a paint from outside calls it, and what it is without one.  */
    struct Slot {
        std::string name, color;
    };
    /*  What the names of colours mean inside a recipe that others may use and paint.  */
    struct Names {
        const Names* outer = nullptr;
        const Json& paint; /* by the shape that uses the recipe, with names of the outer recipe */
        const Json& slots; /* the recipe's own */
        bool Known(const std::string& color, Slot& found) const;
        Slot Find(const std::string& color) const;
    };

    void ReadParts(const Json& recipe);
    void ReadPlaces(const Json& recipe);
    uint8_t AddPart(const Json& parts, const std::string& name, int depth = 0);
    void BuildMesh(const Json& recipe, Mesh& mesh, SurfaceDetail detail);
    void AddShapes(const Json& recipe, const Matrix& place, const Names& names, uint8_t part, int depth);
    void AddShape(const Json& shape, const Surface& surface, const Matrix& place, uint8_t color, uint8_t part);
    void AddSurface(const Surface& surface, const Matrix& place, uint8_t color, uint8_t part, Vector2 shade,
                    float mottle = 0);
    void AddCord(const Vector3& from, const ModelPart& part);
    void AddBox(const Vector3& size, const Matrix& place, uint8_t part);
    void MeasureMesh();
    bool OnlyWorks(uint8_t part) const; /* not there while the thing rests */
    void AddFoot(size_t firstVertex, bool round);
    void JoinFeet();
    uint8_t ColorOf(const Slot& slot, uint8_t part);
    void Complain(std::string_view what) const;

    ModelLibrary& library_;
    Model model_;
    Mesh* mesh_ = nullptr; /* the one that is being built */
    SurfaceBuilder* surfaces_ = nullptr;
    std::vector<std::string> colorNames_; /* of the model's colours */
};

}
