#pragma once

void setBossDoors();
