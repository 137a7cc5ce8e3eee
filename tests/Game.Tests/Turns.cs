// The client's tables, managers and services are static: its tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
