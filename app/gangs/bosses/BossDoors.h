#pragma once

/// Opens the doors to the gang's bosses and their battles.
void setBossDoors();
