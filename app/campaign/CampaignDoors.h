#pragma once

/// Opens the doors to the campaign's map and to the encounters on the way.
void setCampaignDoors();
