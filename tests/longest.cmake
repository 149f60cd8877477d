# The month takes as long as a dozen other journeys: it begins first, and a busy machine may take its time.
set_tests_properties(LifeJourney.AnEveningAndAMonth PROPERTIES COST 1000 TIMEOUT 1500)
