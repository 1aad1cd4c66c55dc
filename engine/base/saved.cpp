#include "engine/base/saved.h"

namespace engine {

SaveChanges saveChanges;

}  // namespace engine
