namespace QuayMeadow.Game;

/// <summary>The letter that thanks a friend for help with a cargo: it waits over what they have loaded, and flies to them.</summary>
public sealed class FriendHelpItem : Component
{
    public enum Letter { Waits, Flies, None }

    /// <summary>The one that waits, and the one that flies.</summary>
    public Node objLetter1, objLetter2;
    public Animator controller;
    [Unbound] public Letter curStatus;

    public void SetData(Letter status)
    {
        // one on its way is not called back
        if (status == Letter.None && curStatus == Letter.Flies) return;
        curStatus = status;
        objLetter1.Active = status == Letter.Waits;
        objLetter2.Active = status == Letter.Flies;
        controller.Enabled = status != Letter.None;
        if (status != Letter.None) controller.Play(status == Letter.Waits ? "preLetterFly" : "letterFly");
    }

    protected override void OnDisable() => curStatus = Letter.Waits;
}
