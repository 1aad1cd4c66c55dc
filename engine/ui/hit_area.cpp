#include "engine/ui/hit_area.h"
