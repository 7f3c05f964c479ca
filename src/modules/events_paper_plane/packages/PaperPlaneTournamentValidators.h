#pragma once

#include "modules/events_core/toolkit/CommonEventPackageValidator.h"

namespace quillora::paper_plane {

class PaperPlaneTournamentEventPackagesRegistrar;

/// For the package's type. What a good package holds goes to the registrar.
std::shared_ptr<events::CommonEventPackageValidator> CreateValidator(
    events::CommonEventPackageValidator::Subject subject, PaperPlaneTournamentEventPackagesRegistrar& registrar);

}  // namespace quillora::paper_plane
