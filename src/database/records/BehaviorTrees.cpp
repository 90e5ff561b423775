/*
 * Instantiates Make for BehaviorTreeModel explicitly, so its code is compiled here.
 */
#include "database/records/BehaviorTrees.h"

#include "database/schema/Make.h"

namespace GameDatabase {

template std::shared_ptr<void> Make<BehaviorTreeModel>();

} // namespace GameDatabase
