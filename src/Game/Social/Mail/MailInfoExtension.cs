namespace QuayMeadow.Game;

/// <summary>What a letter can be asked.</summary>
public static class MailInfoExtension
{
    extension(Player.Mail mail)
    {
        /// <summary>The last second in which it is there.</summary>
        public long EndTime => (long)mail.StartTime + mail.LastTime;

        /// <summary>It tells of another game, and leads there.</summary>
        public bool IsAdvert => mail.Level == -1;

        /// <summary>There is something that it is about, and a way there.</summary>
        public bool LeadsOn => mail.GotoType != 0;

        public bool HasReward => mail is { RewardId: not 0, RewardNum: not 0 };

        /// <summary>There is something in it.</summary>
        public bool Unrewarded() => mail.HasReward && mail.IsGet == 0;

        public bool IsRead() => MailDataManager.Instance.IsRead(mail.Id);
        public void Read() => MailDataManager.Instance.Read(mail.Id);

        /// <summary>Bundle and asset, like <see cref="GetDescImage"/>.</summary>
        public string[] GetOutlineIcon() => mail.OutlineIcon.Split('|');

        public string[] GetDescImage() => mail.DescImg.Split('|');
    }
}
