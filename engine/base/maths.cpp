#include "engine/base/maths.h"
