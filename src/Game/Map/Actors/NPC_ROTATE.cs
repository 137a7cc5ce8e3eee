namespace QuayMeadow.Game;

/// <summary>How a story turns somebody: to the left or right, with the face or the back to the player.</summary>
public enum NPC_ROTATE { NONE = -1, LEFT = 0, RIGHT = 1, LEFT_BACK = 2, RIGHT_BACK = 3 }
