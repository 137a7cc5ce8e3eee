namespace QuayMeadow.Shared;

/// <summary>What starts a story. That of a contest belongs to its row, and the contest starts it.</summary>
public enum StoryTriggerType { EnterMap = 1, OpenFog = 2, LevelUp = 3, FinishQuest = 4, FTE = 5, BuildComplete = 6, GetItem = 7, TaskSub = 8, Contest = 9 }
