/*  A kind of things that can stand in a room: machines, decor, chairs, doors. A row of the table "Equipment", one for
    the whole game: every piece of the kind keeps a handle to it, and saves write its id.  */
#pragma once

#include "game/gym/exercises/Exercise.h"
#include "game/player/economy/ItemPrice.h"

#include <array>
#include <optional>

namespace Quillfen::Liftora {

class EstateType : public Object {
public:
    enum class Subtype { Training, Decor, ActiveDecor, Chair, Door, AdvertisingTV, Sport };

    int id = 0;
    Subtype itemType = Subtype::Training;
    std::string locNameId;
    int levelRequirement = 0, trainerLevelRequirement = 0;
    std::array<TimeSpan, 4> assemblyTimes; /* of the first to the fourth copy */
    /*  How large the gym must be for a second, third and fourth copy; -1 where there is none.  */
    std::array<int, 3> countForGymSize{-1, -1, -1};
    std::array<int, 3> exercisesIds{-1, -1, -1}; /* by their tier, from 0 */
    int resourceId = 0;                          /* of its look */
    int sellPrice = 0;                           /* when it has no price */
    int style = 0;
    int maxInStock = 0;
    /*  They are linked when all tables are there.  */
    std::array<Handle<const Exercise>, 3> exercises;
    Stats stats;
    std::optional<ItemPrice> price;    /* none: it is not sold */
    std::vector<ItemPrice> multiPrice; /* of the first copy, the second … */

    static void Describe(RecordType& record);

    bool IsUsable() const;
    /*  Whether a piece of it stays when the room no longer has a place for it by itself.  */
    bool KeepIfWasStatic() const { return itemType < Subtype::Chair; }
    /*  The tier counts from 0; it is -1 for an exercise of another kind.  */
    int GetExerciseTier(const Handle<const Exercise>& exercise) const;
    /*  The count is that of all pieces of this kind, with the new one.  */
    TimeSpan CalculateAssemblyTime(int count) const;
    /*  Whether guests who want something simple may ask for it.  */
    bool IsSimple() const;

    /*  Writes a kind as its id. What reads it must have been given an IEstateTypeProvider.  */
    struct HandleAsJson {
        static void Read(const Json& from, Handle<const EstateType>& into, Reading& reading);
        static Json Write(const Handle<const EstateType>& value, Writing&);
    };

private:
    template <size_t copy> void SetAssemblyTime(TimeSpan time) { assemblyTimes[copy] = time; }
    template <size_t copy> void SetGymSize(int size) { countForGymSize[copy] = size; }
    template <size_t tier> void SetExercise(int id) { exercisesIds[tier] = id; }
};

class IEstateTypeProvider {
public:
    virtual ~IEstateTypeProvider() = default;
    /*  None for an id that there is not.  */
    virtual Handle<const EstateType> GetEstateType(int id) const = 0;
};

}
