/*
 * Applies RECORD once to each row struct of the town's people, vehicles, colours and path points.
 */
#include "game/config/tables/town_life_tables.h"

#include "engine/base/record.h"

namespace config {

RECORD(TableNpc)
RECORD(TableNpcBodyColor)
RECORD(TableNpcHairColor)
RECORD(TableNpcMouseColor)
RECORD(TableNpcPoint)
RECORD(TableCar)
RECORD(TableCarPaint)
RECORD(TableBike)
RECORD(TableBikePaint)

}  // namespace config
