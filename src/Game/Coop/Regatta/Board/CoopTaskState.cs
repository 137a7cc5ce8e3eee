using Player;

namespace QuayMeadow.Game;

/// <summary>What a task's state means to the player.</summary>
public static class CoopTaskState
{
    extension(CooperativeActivityTask task)
    {
        public bool IsOwn() => task.UserId == NetworkManager.Instance.UserID;

        /// <summary>Somebody is busy with it, or has done it.</summary>
        public bool IsTaken() => task.Status is RegattaTasks.Doing or RegattaTasks.Done;

        /// <summary>It has just come to the board, and nobody can take it yet.</summary>
        public bool IsCooling() => task.Status == RegattaTasks.Open && task.Time > TimeManager.Instance.GetServerTime();

        /// <summary>Whoever takes it learns what it asks for.</summary>
        public bool IsSecret() => task.IsRand && task.Status is RegattaTasks.Open or RegattaTasks.Reserved;
    }
}
