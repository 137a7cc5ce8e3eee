// the engine's state is static, as there is one screen and one scene
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
